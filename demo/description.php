<?php

// The document that tells a client how to call a service, in one of the two forms that are in use.

declare(strict_types=1);

function description(string $file, string $endpoint, bool $documentForm): string
{
    $messages = $ports = $bindings = $elements = '';
    $style = $documentForm ? 'document' : 'rpc';
    $body = $documentForm
        ? '<soap:body use="literal"/>'
        : '<soap:body use="encoded" namespace="urn:studio" encodingStyle="http://schemas.xmlsoap.org/soap/encoding/"/>';
    foreach (operationsOf($file) as $name => [, $arguments]) {
        $parts = $members = '';
        foreach ($arguments as $argument => $type) {
            $parts .= "<part name=\"$argument\" type=\"xsd:$type\"/>";
            $members .= "<xsd:element name=\"$argument\" type=\"xsd:$type\"/>";
        }
        $answer = '<part name="return" type="xsd:string"/>';
        if ($documentForm) {
            $elements .= "<xsd:element name=\"$name\"><xsd:complexType><xsd:sequence>$members</xsd:sequence></xsd:complexType></xsd:element>"
                . "<xsd:element name=\"{$name}Response\"><xsd:complexType><xsd:sequence><xsd:element name=\"return\" type=\"xsd:string\"/></xsd:sequence></xsd:complexType></xsd:element>";
            $parts = "<part name=\"parameters\" element=\"tns:$name\"/>";
            $answer = "<part name=\"parameters\" element=\"tns:{$name}Response\"/>";
        }
        $messages .= "<message name=\"{$name}Request\">$parts</message><message name=\"{$name}Response\">$answer</message>";
        $ports .= "<operation name=\"$name\"><input message=\"tns:{$name}Request\"/><output message=\"tns:{$name}Response\"/></operation>";
        $bindings .= "<operation name=\"$name\"><soap:operation soapAction=\"urn:studio#$name\"/>"
            . "<input>$body</input><output>$body</output></operation>";
    }
    $types = $documentForm
        ? "<types><xsd:schema targetNamespace=\"urn:studio\" elementFormDefault=\"qualified\">$elements</xsd:schema></types>"
        : '';
    return <<<XML
        <?xml version="1.0" encoding="UTF-8"?>
        <definitions name="$file" targetNamespace="urn:studio" xmlns="http://schemas.xmlsoap.org/wsdl/"
            xmlns:tns="urn:studio" xmlns:soap="http://schemas.xmlsoap.org/wsdl/soap/"
            xmlns:xsd="http://www.w3.org/2001/XMLSchema">
        $types$messages<portType name="{$file}Port">$ports</portType>
        <binding name="{$file}Binding" type="tns:{$file}Port">
        <soap:binding style="$style" transport="http://schemas.xmlsoap.org/soap/http"/>$bindings</binding>
        <service name="$file"><port name="{$file}Port" binding="tns:{$file}Binding">
        <soap:address location="$endpoint"/></port></service>
        </definitions>
        XML;
}
