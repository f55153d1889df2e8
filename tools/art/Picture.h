#pragma once
#include <cstdint>
#include <filesystem>
#include <vector>

struct Box {
  int left, top, right, bottom;  // the last column and row belong to it
  int Width() const { return right - left + 1; }
  int Height() const { return bottom - top + 1; }
  bool Has(int x, int y) const { return x >= left && x <= right && y >= top && y <= bottom; }
};

struct Pixel {
  uint8_t r = 0, g = 0, b = 0, a = 0;
};

class Picture {
 public:
  Picture(int width, int height) : width(width), height(height), pixels(size_t(width * height)) {}
  static Picture Load(const std::filesystem::path& file);
  void Save(const std::filesystem::path& file) const;

  int Width() const { return width; }
  int Height() const { return height; }
  Pixel& At(int x, int y) { return pixels[size_t(y * width + x)]; }
  Pixel At(int x, int y) const { return pixels[size_t(y * width + x)]; }

  Box Filled() const;  // around everything that isn't transparent; of width 0 when nothing is

  void CutBelow(int row) { pixels.resize(size_t(width * (height = row))); }
  void Copy(const Picture& from, Box part, int x, int y);
  void PaintOver(const Picture& layer, int x = 0, int y = 0);  // what stands out is cut off
  void Mirror();
  void Grey();              // for a tint at run time: the brightest pixel turns white
  void Lighten();           // lifts the dark shades; black and white stay
  void Stone();             // as a sculptor would have made it
  void Tint(Pixel colour);  // multiplies
  void Skin(Pixel tone);    // recolours flesh; outline and clothes stay
  void KeepOnly(const std::vector<Box>& parts);

 private:
  int width, height;
  std::vector<Pixel> pixels;
};
