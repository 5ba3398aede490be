import Kestrow

// A row of a list whose headers have a field "isHeader", whatever it holds.
IconItemRenderer {
    band: "#478B8F"
    onRecordChanged: if (record) isHeader = "isHeader" in record
}
