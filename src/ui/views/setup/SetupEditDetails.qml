import Kestrow

TextForm {}
