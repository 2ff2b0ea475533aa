using Avalonia;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Ovra.Platform;
using PDFtoImage;
using PDFtoImage.Exceptions;

namespace Ovra.Desktop;

sealed class PdfReader : IPdfReader
{
    public Task<IPdf?> Open(byte[] file) =>
        Task.Run(() =>
        {
            try
            {
                return (IPdf?)new Pdf(file, [.. Conversion.GetPageSizes(file).Select(s => new Size(s.Width, s.Height))]);
            }
            catch (PdfException)
            {
                return null;
            }
        });

    sealed class Pdf(byte[] file, IReadOnlyList<Size> pages) : IPdf
    {
        public IReadOnlyList<Size> Pages => pages;

        public Task<Bitmap> Draw(int page, int width) =>
            Task.Run(() =>
            {
                using var drawn = Conversion.ToImage(
                    file,
                    page,
                    options: new RenderOptions
                    {
                        Width = width,
                        WithAspectRatio = true,
                        WithAnnotations = true,
                        WithFormFill = true,
                    }
                );
                return new Bitmap(
                    PixelFormat.Bgra8888,
                    AlphaFormat.Premul,
                    drawn.GetPixels(),
                    new PixelSize(drawn.Width, drawn.Height),
                    new Vector(96, 96),
                    drawn.RowBytes
                );
            });
    }
}
