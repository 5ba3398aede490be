import QtQuick

// A picture whose address came from the service. Only the network is asked for it: a file of the device that it
// might name, or one that is no file at all, isn't opened.
Image {
    property string address: ""

    source: /^https?:/i.test(address) ? address : ""
    asynchronous: true
}
