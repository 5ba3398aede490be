import Kestrow

// The check box before a row's text. It never changes the record: whoever owns that does, when the box tells of a tap.
TickBox {
    property var record: null
    property string checkBoxField // the record's field that holds the state
    property var checkBoxFunction: null // or what makes it of the record
    readonly property var told: !record ? undefined : checkBoxFunction ? checkBoxFunction(record) : record[checkBoxField]
    signal checkBoxIconItemRendererChanged

    implicitWidth: 64
    onToldChanged: if ((told ?? "") !== "") ticked = told
    onClicked: {
        ticked = !ticked;
        checkBoxIconItemRendererChanged();
    }
}
