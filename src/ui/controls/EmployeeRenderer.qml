import Kestrow

// For lists of people: what is no person is a header.
IconItemRenderer {
    band: "#4A6A9B"
    onRecordChanged: if (record) isHeader = record.userID === undefined
}
