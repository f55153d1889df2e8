#include "data/records/XmlReader.h"

#include <gtest/gtest.h>

using namespace stelmaran;

namespace {

// Such as "a[x=1](b()'text')".
std::string Rest(XmlReader& xml) {
  std::string told = xml.name;
  while (xml.NextAttribute()) told += fmt::format("[{}={}]", xml.name, xml.value);
  told += '(';
  for (auto part = xml.Next(); part != XmlReader::END; part = xml.Next())
    told += part == XmlReader::ELEMENT ? Rest(xml) : fmt::format("'{}'", xml.value);
  return told + ')';
}

std::string Told(std::string document) {
  XmlReader xml(document.data());
  return xml.Next() == XmlReader::ELEMENT ? Rest(xml) : "";
}

TEST(XmlReaderTest, TellsWhatADocumentHolds) {
  for (auto [document, told] : {
           std::pair("<a/>", "a()"),
           {"\xEF\xBB\xBF<?xml version='1.0'?>\n<!DOCTYPE a [<!ENTITY b 'c'>]> <!-- <b> --> <a ></a >",
            "a()"},
           {"<a x='1' y = \"'2'\"><b z=''/> <b/></a>", "a[x=1][y='2'](b[z=]()b())"},
           {"<a> one <b/>two<!-- - --><![CDATA[<c>&lt;]]></a>", "a(' one 'b()'two''<c>&lt;')"},
           {"<a x='&lt;&#65;&#x20AC;&quot;'>&amp;&apos;&gt;</a>", "a[x=<A€\"]('&'>')"},
           {"<a x='&so; &#; &#x110000; &'/>", "a[x=&so; &#; &#x110000; &]()"},
           {"<a x='1\r\n2\t3'>1\r\n2\r3\t4<![CDATA[\r\n]]></a>", "a[x=1 2 3]('1\n2\n3\t4''\n')"},
       })
    EXPECT_EQ(Told(document), told) << document;
}

TEST(XmlReaderTest, RefusesWhatIsBroken) {
  for (const char* broken : {"<", "<a", "<a ", "<a/", "<a>", "<a>b", "<a><b></a>", "<a></a", "<a></b>",
                             "<a x/>", "<a x=1/>", "<a x='1/>", "<a x='1'y='2'/>", "<a>< b/></a>",
                             "<a><!-- </a>", "<a><![CDATA[ ]]</a>", "<!DOCTYPE <a/>", "<?xml"})
    EXPECT_THROW(Told(broken), DataError) << broken;
  std::string deep;
  for (int i = 0; i < 1000; ++i) deep = "<a>" + deep + "</a>";
  EXPECT_THROW(Told(deep), DataError);
}

TEST(XmlReaderTest, SkipsAnElementWithAllBelow) {
  std::string document = "<a><b x='1'><b/>text<c><b></b></c></b><d/></a>";
  XmlReader xml(document.data());
  xml.Next(), xml.Next();
  xml.Skip();
  EXPECT_EQ(xml.Next(), XmlReader::ELEMENT);
  EXPECT_EQ(Rest(xml), "d()");
  EXPECT_EQ(xml.Next(), XmlReader::END);
}

}  // namespace
