using System.Text.Json.Nodes;
using QRCoder;

namespace Ovra.Operator;

/// <summary>The document service's QR pictures.</summary>
static class QrCodes
{
    static readonly byte[] Ink = [0x17, 0x11, 0x5A],
        White = [0xFF, 0xFF, 0xFF];

    /// <summary>Answers a request for a QR document: the picture stands where the code stood.</summary>
    public static Answer Draw(Call call)
    {
        var code = call.Json?["parts"]?["binaryAttachment"]?["id"]?[0]?["value"]?.ToString() ?? "";
        if (code == "")
            return Answer.Refused(call.Say("Nuk ka kod për të vizatuar.", "There is no code to draw."));
        return Of(code);
    }

    /// <summary>The QR document of a code that the operator chooses itself.</summary>
    public static Answer Of(string code) =>
        Answer.Ok(
            new JsonObject
            {
                ["parts"] = new JsonObject
                {
                    ["binaryAttachment"] = new JsonObject { ["id"] = Records.Id(Convert.ToBase64String(Png(code))) },
                },
            }
        );

    public static byte[] Png(string text)
    {
        using var code = QRCodeGenerator.GenerateQrCode(text, QRCodeGenerator.ECCLevel.M);
        using var picture = new PngByteQRCode(code);
        return picture.GetGraphic(12, Ink, White);
    }
}
