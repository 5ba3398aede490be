import Kestrow

// The check box before a row's text. It only signals a tap; the owner changes the record.
TickBox {
    property var record: null
    property string checkBoxField // the record's field that holds the state
    property var checkBoxFunction: null // or a function that gives the state of a record
    readonly property var told: !record ? undefined : checkBoxFunction ? checkBoxFunction(record) : record[checkBoxField]
    signal checkBoxIconItemRendererChanged

    implicitWidth: 64
    onToldChanged: if ((told ?? "") !== "") ticked = told
    onClicked: {
        ticked = !ticked;
        checkBoxIconItemRendererChanged();
    }
}
