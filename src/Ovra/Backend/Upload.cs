/*
 * Builds multipart/form-data bodies by hand, pictures first and then the text fields. WithUpload
 * only hands over a closure: Encode runs when Body is first read, which Transport does on a pool
 * thread, so the bitmaps must stay usable until then. Verb, address and certificate carry over;
 * headers, Step and IsOrder are set on the returned request.
 */
using System.Text;
using Avalonia.Media.Imaging;

namespace Ovra.Backend;

static class Upload
{
    /// <summary>Turns a request into a multipart upload. The pictures are encoded when it is sent, off the UI thread.</summary>
    public static WebRequest WithUpload(
        this WebRequest request,
        IReadOnlyList<Bitmap> pictures,
        ImageType type,
        (string Name, string Value)[] fields
    )
    {
        // Header and body must name the same boundary, and the random digits keep it from turning
        // up inside a picture's bytes.
        var boundary = "ovra-" + Guid.NewGuid().ToString("N");
        var word = type == ImageType.JPG ? "jpg" : "png";
        return new WebRequest(request.Verb, request.Address)
        {
            Certificate = request.Certificate,
            BodyType = "multipart/form-data; boundary=" + boundary,
            BodyText = string.Join(
                "\n",
                pictures.Select(p => $"file myimage.{word} image/{word} {p.PixelSize}").Concat(fields.Select(f => $"{f.Name}={f.Value}"))
            ),
            MakeBody = () =>
            {
                var body = new MemoryStream();
                void Write(string text) => body.Write(Encoding.UTF8.GetBytes(text));
                foreach (var picture in pictures)
                {
                    Write(
                        $"--{boundary}\r\nContent-Disposition: form-data; name=\"file\"; filename=\"myimage.{word}\"\r\nContent-Type: image/{word}\r\n\r\n"
                    );
                    // Raw bytes bypass Write, whose UTF-8 encoding is for text alone.
                    body.Write(Encode(picture, type));
                    Write("\r\n");
                }
                foreach (var (name, value) in fields)
                    Write($"--{boundary}\r\nContent-Disposition: form-data; name=\"{name}\"\r\n\r\n{value}\r\n");
                // The two dashes after the boundary end the body; without them a parser waits for
                // another part.
                Write($"--{boundary}--\r\n");
                return body.ToArray();
            },
        };
    }

    public static byte[] Encode(Bitmap picture, ImageType type)
    {
        var file = new MemoryStream();
        picture.Save(file, type == ImageType.JPG ? new JpegBitmapEncoderOptions { Quality = 85 } : new PngBitmapEncoderOptions());
        return file.ToArray();
    }
}
