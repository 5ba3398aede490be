import Kestrow

// A row of a list of people, in which records that are no people are headers.
IconItemRenderer {
    band: "#4A6A9B"
    onRecordChanged: if (record) isHeader = record.userID === undefined
}
