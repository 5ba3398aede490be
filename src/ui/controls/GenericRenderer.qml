import Kestrow

// For lists whose headers have a field "isHeader", whatever it holds.
IconItemRenderer {
    band: "#478B8F"
    onRecordChanged: if (record) isHeader = "isHeader" in record
}
