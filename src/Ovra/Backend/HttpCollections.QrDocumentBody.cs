using Ovra.Engine;

namespace Ovra.Backend;

public sealed partial class HttpCollections
{
    /// <summary>Asks the document service to draw a code as a QR picture.</summary>
    /// <param name="specified">False leaves out how the picture is to look.</param>
    Json QrDocument(string type, string category, string code, bool specified = true)
    {
        static Json Colour(string name) => Json.Object(("characteristicName", name), ("type", ""), ("description", ""), ("value", ""));
        return Tree(
            ("name", "QR Code"),
            ("desc", "QR Code for Zonki Coupons"),
            ("type", type),
            ("category[0].listHierarchyId", "1"),
            ("category[0].value", category),
            ("roles.user.id[0].value", msisdn),
            ("roles.user.id[0].schemeName", "Document ID"),
            ("roles.user.id[0].schemeAgencyName", "Korvanet"),
            ("parts.binaryAttachment.id[0].value", code),
            ("parts.binaryAttachment.id[0].schemeName", "Document ID"),
            ("parts.binaryAttachment.id[0].schemeAgencyName", "Korvanet"),
            (
                "parts.specification",
                !specified
                    ? Json.Missing
                    : Tree(
                        ("id[0].value", "SPC_123"),
                        ("id[0].schemeName", "Specification ID"),
                        ("id[0].schemeAgencyName", "Korvanet"),
                        ("name", "Specification One"),
                        ("desc", "Description of the Specification"),
                        ("type", "Default"),
                        ("category[0].value", "CAT123"),
                        ("category[0].listHierarchyId", "Specification Category Code"),
                        ("status", "active"),
                        ("characteristicsValue", Json.Array(Colour("color_1"), Colour("color_2")))
                    )
            )
        );
    }
}
