# Makes the sample world's second language of its English texts: the same words in an older spelling.
s/ing(s?)([ <.,?])/yng\1\2/g
s/([> ])Th/\1Þ/g
s/ th/ þ/g
s/ic([ <.,])/ick\1/g
s/([> ])([Yy])ou([ <.,?'])/\1\2e\3/g
