// pack-art ART PACKAGES OUT: cuts, names and packs the sample art that ART/manifest.txt lists.
// OUT gets the pages of sprites, sprites.tsv (where each sprite is) and the sounds. See docs/art.md.
#include <algorithm>
#include <fstream>
#include <iostream>
#include <map>
#include <optional>
#include <pugixml.hpp>
#include <random>
#include <set>
#include <span>
#include <sstream>
#include <string>

#include "Picture.h"
#include "Spread.h"
#include "practice/Places.h"

namespace fs = std::filesystem;

namespace {

constexpr int cell = 32, pageSize = 1024;

using Words = std::vector<std::string>;

Words Split(const std::string& text, char separator) {
  Words words;
  std::istringstream in(text);
  for (std::string word; std::getline(in, word, separator);)
    if (!word.empty()) words.push_back(word);
  return words;
}

bool Among(const std::string& letters, char letter) { return letters.find(letter) != letters.npos; }

[[noreturn]] void Fail(const std::string& what) { throw std::runtime_error(what); }

// The sheets of the package with the table that names the sprites in them, and our own pictures: "town/oak"
// is the file town/oak.png beside the manifest.
class Sheets {
 public:
  Sheets(fs::path folder, const fs::path& art) : folder(std::move(folder)) {
    for (auto& file : fs::recursive_directory_iterator(art))
      if (file.path().extension() == ".png")
        drawn[file.path().lexically_relative(art).replace_extension()] = file.path();
    std::ifstream in(art / "slices.tsv");
    std::string name;
    for (Slice s; in >> name >> s.sheet >> s.x >> s.y >> s.w >> s.h >> s.left >> s.top >> s.cellW >> s.cellH;)
      slices[name] = s;
  }

  // In its cell: 32 pixels wide, and higher than 32 for what stands out over its tile.
  Picture Get(const std::string& name) {
    if (auto own = drawn.find(name); own != drawn.end()) return Picture::Load(own->second);
    auto found = slices.find(name);
    if (found == slices.end()) Fail("no sprite is called " + name);
    const Slice& s = found->second;
    auto sheet = sheets.find(s.sheet);
    if (sheet == sheets.end()) sheet = sheets.emplace(s.sheet, Picture::Load(folder / s.sheet)).first;
    Picture picture(cell, std::max(cell, s.cellH));
    picture.Copy(sheet->second, {s.x, s.y, s.x + s.w - 1, s.y + s.h - 1}, (cell - s.cellW) / 2 + s.left,
                 (picture.Height() - s.cellH) / 2 + s.top);
    return picture;
  }

  // Those in that folder itself.
  Words Below(const std::string& prefix) const {
    Words names;
    auto addFrom = [&](auto& all) {
      for (auto i = all.lower_bound(prefix); i != all.end() && i->first.starts_with(prefix); ++i)
        if (i->first.find('/', prefix.size()) == std::string::npos) names.push_back(i->first);
    };
    addFrom(slices);
    addFrom(drawn);
    return names;
  }

 private:
  struct Slice {
    std::string sheet;
    int x, y, w, h, left, top, cellW, cellH;
  };
  fs::path folder;
  std::map<std::string, Slice> slices;
  std::map<std::string, Picture> sheets;
  std::map<std::string, fs::path> drawn;
};

Pixel Colour(const std::string& hex) {
  size_t end = 0;
  unsigned value = hex.size() == 6 ? unsigned(std::stoul(hex, &end, 16)) : 0;
  if (end != 6) Fail(hex + " is neither an option nor a colour");
  return {uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value), 255};
}

void Apply(Picture& picture, const std::string& option) {
  if (option == "mirrored") return picture.Mirror();
  if (option == "grey") return picture.Grey();
  if (option == "light") return picture.Lighten();
  if (option == "stone") return picture.Stone();
  int from, to;
  if (std::sscanf(option.c_str(), "x%d-%d", &from, &to) == 2)
    return picture.KeepOnly({{from, 0, to, picture.Height() - 1}});
  if (std::sscanf(option.c_str(), "y%d-%d", &from, &to) == 2)
    return picture.KeepOnly({{0, from, picture.Width() - 1, to}});
  picture.Tint(Colour(option));
}

// A hero that moves is made of six parts, and each layer of clothes gives its pixels to them. The small
// overlaps hide the joints. Heroes face right here, so the right hand is the one on the right.
constexpr const char* parts[] = {"head", "torso", "rightHand", "leftHand", "rightFoot", "leftFoot"};
constexpr struct {
  std::string_view layer, part;
  Box pixels;
} cuts[] = {
    {"base", "head", {0, 0, 31, 8}},          {"base", "torso", {0, 8, 31, 14}},
    {"base", "torso", {11, 15, 20, 19}},      {"base", "torso", {0, 20, 31, 21}},
    {"base", "rightHand", {20, 13, 31, 19}},  {"base", "leftHand", {0, 13, 11, 19}},
    {"base", "rightFoot", {16, 21, 31, 31}},  {"base", "leftFoot", {0, 21, 15, 31}},
    {"body", "torso", {0, 0, 31, 14}},        {"body", "torso", {11, 15, 20, 19}},
    {"body", "torso", {0, 20, 31, 31}},       {"body", "rightHand", {20, 13, 31, 19}},
    {"body", "leftHand", {0, 13, 11, 19}},    {"legs", "torso", {0, 0, 31, 21}},
    {"legs", "rightFoot", {16, 21, 31, 31}},  {"legs", "leftFoot", {0, 21, 15, 31}},
    {"boots", "rightFoot", {16, 0, 31, 31}},  {"boots", "leftFoot", {0, 0, 15, 31}},
    {"gloves", "rightHand", {16, 0, 31, 31}}, {"gloves", "leftHand", {0, 0, 15, 31}},
    {"head", "head", {0, 0, 31, 47}},
};

// `layer` is a sprite's folder: player/boots/short_red is one of the boots.
void KeepPart(Picture& picture, const std::string& layer, std::string_view part) {
  std::vector<Box> pixels;
  for (auto& cut : cuts)
    if (cut.layer == layer && cut.part == part) pixels.push_back(cut.pixels);
  picture.KeepOnly(pixels);
}

// Middle on middle, in the larger of their cells.
Picture Stack(const Picture& back, const Picture& front) {
  Picture both(std::max(back.Width(), front.Width()), std::max(back.Height(), front.Height()));
  for (auto* layer : {&back, &front})
    both.PaintOver(*layer, (both.Width() - layer->Width()) / 2, (both.Height() - layer->Height()) / 2);
  return both;
}

class Packer {
 public:
  Packer(const fs::path& art, const fs::path& packages, fs::path out)
      : art(art), sheets(packages / "tiles", art), packages(packages), out(std::move(out)) {}

  void Read(const fs::path& manifest) {
    std::ifstream in(manifest);
    int number = 0;
    for (std::string line; std::getline(in, line);) try {
        ++number;
        line = line.substr(0, line.find('#'));
        if (line.starts_with('['))
          Heading(Split(line.substr(1, line.find(']') - 1), ' '));
        else if (line.find_first_not_of(' ') != line.npos)
          Line(line);
      } catch (const std::exception& e) {
        Fail(manifest.string() + ":" + std::to_string(number) + ": " + e.what());
      }
    EndMap();
  }

  // The higher ones first, in rows; what a crowded town shows has a page of its own, so that one texture
  // draws nearly all of it. Their outermost pixels are doubled, so that no neighbour shines in.
  void Write() {
    std::stable_sort(sprites.begin(), sprites.end(), [](auto& a, auto& b) {
      return a.inTown != b.inTown ? b.inTown : a.filled.Height() > b.filled.Height();
    });
    std::ofstream index(out / "sprites.tsv");
    std::vector<Picture> pages;
    int pageWidth = pageSize;  // a page grows for a sprite that is wider
    int x = pageSize, y = pageSize, row = 0;
    bool townBegan = false;
    for (auto& [path, picture, box, inTown] : sprites) {
      int width = box.Width() + 2, height = box.Height() + 2;
      if (height > pageSize) Fail(path + " is higher than a page");
      if (x + width > pageWidth) x = 0, y += row, row = height;
      if (y + row > pageSize || width > pageWidth || inTown != townBegan) {
        pageWidth = std::max(pageSize, width);
        pages.emplace_back(pageWidth, pageSize), x = y = 0, row = height;
        townBegan = inTown;
      }
      for (auto [dx, dy] : {std::pair{0, 0}, {2, 0}, {0, 2}, {2, 2}, {1, 0}, {0, 1}, {2, 1}, {1, 2}, {1, 1}})
        pages.back().Copy(picture, box, x + dx, y + dy);
      index << path << '\t' << pages.size() - 1;
      for (int n :
           {x + 1, y + 1, box.Width(), box.Height(), box.left, box.top, picture.Width(), picture.Height()})
        index << '\t' << n;
      index << '\n';
      x += width;
    }
    if (!pages.empty()) pages.back().CutBelow(y + row);
    for (size_t i = 0; i < pages.size(); ++i) pages[i].Save(out / ("sprites" + std::to_string(i) + ".png"));
    if (!index.flush()) Fail("can't write to " + out.string());
  }

 private:
  // Below a heading with the option "map" stand pictures made of tiles.
  // c = SPRITE… | SPRITE…    what a c stands for, one of them by chance
  // abc ~ SPRITE option…     that ground spreads over all a, b and c, below the tiles
  // NAME:                    a picture; the lines after it are its rows
  // places of FILE           the grounds of all places in that document, under the names of their assets
  void MapLine(const std::string& line) {
    constexpr std::string_view placesOf = "places of ";
    if (line.starts_with(placesOf)) {
      EndMap();
      ReadPlaces(line.substr(placesOf.size()));
    } else if (Words words = Split(line, ' '); words.size() > 2 && words[1] == "~") {
      EndMap();
      spreads.emplace_back(words[0], ReadSpread(std::span(words).subspan(2)));
    } else if (line.ends_with(':')) {
      EndMap();
      mapName = line.substr(0, line.size() - 1);
    } else if (line.size() > 2 && line.substr(1, 2) == " =") {
      EndMap();
      tiles[line[0]].clear();
      for (auto& choice : Split(line.substr(3), '|')) tiles[line[0]].push_back(Draw(Split(choice, ' ')));
    } else {
      rows.push_back(line);
    }
  }

  Spread ReadSpread(std::span<std::string> words) {
    Spread spread{Draw({words[0]})};
    for (auto& option : words.subspan(1)) {
      std::string value = option.substr(option.find('=') + 1);
      if (option.starts_with("fray="))
        spread.fray = std::stof(value);
      else if (option.starts_with("rim=") || option.starts_with("bank="))
        for (auto& hex : Split(value, ','))
          (option[0] == 'r' ? spread.rim : spread.bank).push_back(Colour(hex));
      else
        Fail(option + " is no option of a ground");
    }
    return spread;
  }

  void ReadPlaces(const std::string& file) {
    std::ifstream in(art / "../.." / file);
    std::string text{std::istreambuf_iterator<char>(in), {}};
    practice::ExpandPlaces(text);  // throws when something is wrong with one
    pugi::xml_document document;
    document.load_string(text.c_str());
    std::set<std::string> drawn;
    for (auto place : document.child("data").children("instance")) {
      mapName = place.attribute("asset").value();
      if (!drawn.insert(mapName).second) continue;
      std::istringstream lines(place.child("ground").text().get());
      for (std::string row; lines >> row;) rows.push_back(row);
      EndMap();
    }
  }

  // Beyond the edge it goes on as it is there.
  char LetterAt(int x, int y) const {
    const std::string& row = rows[size_t(std::clamp(y, 0, int(rows.size()) - 1))];
    return row[size_t(std::clamp(x, 0, int(row.size()) - 1))];
  }

  void PaintTile(Picture& picture, int x, int y) {
    char letter = LetterAt(x, y);
    auto tile = tiles.find(letter);
    if (tile == tiles.end()) {
      if (std::ranges::any_of(spreads, [&](auto& spread) { return Among(spread.first, letter); })) return;
      Fail(mapName + " has an unknown tile " + letter);
    }
    const Picture& choice = tile->second[random() % tile->second.size()];
    // What is wider than its tile is a tree, and no wood grows in rows.
    auto stray = [&] { return choice.Width() > cell ? int(random() % 17) - 8 : 0; };
    int left = cell * x + (cell - choice.Width()) / 2 + stray();
    picture.PaintOver(choice, left, cell * (y + 1) - choice.Height() + stray());
  }

  void EndMap() {
    if (rows.empty()) return;
    Picture picture(cell * int(rows[0].size()), cell * int(rows.size()));
    for (auto& spread : spreads)
      spread.second.Paint(picture, cell, [&](int x, int y) { return Among(spread.first, LetterAt(x, y)); });
    for (int y = 0; y < int(rows.size()); ++y)
      for (int x = 0; x < int(rows[size_t(y)].size()); ++x) PaintTile(picture, x, y);
    AddSprite(folder + "/" + mapName, picture);
    rows.clear();
  }

  // [FOLDER option…]: the options hold for every sprite below it.
  void Heading(Words words) {
    EndMap();
    if (words.empty()) Fail("the heading names no folder");
    folder = words[0];
    options.clear();
    tones.clear();
    spreads.clear();
    inParts = isMap = inTown = false;
    for (auto& word : std::span(words).subspan(1))
      if (word == "parts")
        inParts = true;
      else if (word == "map")
        isMap = true;
      else if (word == "town")
        inTown = true;
      else if (word == "anew")
        tiles.clear();
      else if (word.starts_with("skins="))
        tones = Split(word.substr(6), ',');
      else
        options.push_back(word);
  }

  // NAME = SPRITE[:option…] SPRITE…    layers, back to front
  // SPRITE SPRITE… WORDS*              each called by its last word
  void Line(const std::string& line) {
    if (isMap) return MapLine(line.substr(0, line.find_last_not_of(' ') + 1));
    auto equals = line.find('=');
    Words sources = Split(line.substr(equals == line.npos ? 0 : equals + 1), ' ');
    if (equals != line.npos) return Add(Split(line.substr(0, equals), ' ').at(0), sources);
    for (auto& source : sources)
      for (auto& name :
           source.ends_with('*') ? sheets.Below(source.substr(0, source.size() - 1)) : Words{source})
        Add(fs::path(name.substr(0, name.find(':'))).stem(), {name});
  }

  void Add(const std::string& name, const Words& sources) {
    if (sources.empty()) Fail(name + " is made of nothing");
    std::string path = folder + "/" + name;
    if (sources[0].ends_with(".ogg")) return AddSound(path, packages / sources[0]);
    if (!inParts) return AddSprite(path, Draw(sources));
    for (auto part : parts) {
      if (tones.empty()) AddSprite(path + "_" + part, Draw(sources, part));
      for (size_t tone = 0; tone < tones.size(); ++tone) {
        Picture skin = Draw(sources, part);
        skin.Skin(Colour(tones[tone]));
        AddSprite(path + "_" + part + std::to_string(tone), skin);
      }
    }
  }

  Picture Draw(const Words& sources, const char* part = nullptr) {
    std::optional<Picture> all;
    for (auto& source : sources) {
      Words words = Split(source, ':');
      Picture layer = sheets.Get(words[0]);
      for (auto& option : options) Apply(layer, option);
      for (auto& option : std::span(words).subspan(1)) Apply(layer, option);
      if (part) KeepPart(layer, Split(words[0], '/').at(1), part);
      all = all ? Stack(*all, layer) : layer;
    }
    return *all;
  }

  void AddSprite(const std::string& path, const Picture& picture) {
    if (!names.insert(path).second) Fail(path + " is there twice");
    Box filled = picture.Filled();
    if (filled.Width() <= 0) return;  // a part may have no pixels
    // With the clear pixels around it, where its cell has some, its edges are soft at any scale.
    Box soft{std::max(filled.left - 1, 0), std::max(filled.top - 1, 0),
             std::min(filled.right + 1, picture.Width() - 1),
             std::min(filled.bottom + 1, picture.Height() - 1)};
    sprites.push_back({path, picture, soft, inTown});
  }

  void AddSound(const std::string& path, const fs::path& file) {
    if (!names.insert(path).second) Fail(path + " is there twice");
    fs::path target = out / (path + ".ogg");
    fs::create_directories(target.parent_path());
    fs::copy_file(file, target, fs::copy_options::overwrite_existing);
  }

  struct Sprite {
    std::string path;
    Picture picture;
    Box filled;
    bool inTown;
  };
  fs::path art;
  Sheets sheets;
  fs::path packages, out;
  std::string folder;
  Words options, tones;
  bool inParts = false, isMap = false, inTown = false;
  std::map<char, std::vector<Picture>> tiles;
  std::vector<std::pair<std::string, Spread>> spreads;  // with their letters, bottom to top
  std::string mapName;
  Words rows;
  std::minstd_rand random;
  std::set<std::string> names;
  std::vector<Sprite> sprites;
};

}  // namespace

int main(int argc, char** argv) try {
  if (argc != 4) Fail("usage: pack-art ART PACKAGES OUT");
  fs::path art = argv[1], out = argv[3];
  fs::remove_all(out);
  fs::create_directories(out);
  Packer packer(art, argv[2], out);
  packer.Read(art / "manifest.txt");
  packer.Write();
} catch (const std::exception& e) {
  std::cerr << e.what() << '\n';
  return 1;
}
