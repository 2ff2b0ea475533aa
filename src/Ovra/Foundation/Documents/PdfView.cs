/*
 * Stacks one Page control for each page of the document inside two nested scrolls, down for the
 * height and aside for the width. Setting Document rebuilds the stack. A tap flips isNear, and the
 * next measure widens down, so that the pages grow with it. Each Page asks for its own bitmap when
 * its viewport or size changes, and disposes of it when it is replaced, out of range or detached.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Layout;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Ovra.Design.Touch;
using Ovra.Platform;

namespace Ovra.Foundation.Documents;

/// <summary>The pages of a document, one below the other. A tap brings them near enough to read small print, the next one back.</summary>
public sealed class PdfView : Decorator
{
    public static readonly StyledProperty<IPdf?> DocumentProperty = AvaloniaProperty.Register<PdfView, IPdf?>(nameof(Document));
    const double Near = 2.2;

    readonly StackPanel pages = new() { Spacing = 12, Margin = new(12) };
    readonly Scroll down,
        aside;
    bool isNear;

    public PdfView()
    {
        down = new Scroll { Content = pages };
        Child = aside = new Scroll
        {
            Orientation = Orientation.Horizontal,
            Stretches = false,
            Content = down,
        };
        Tapped += Zoom;
    }

    public IPdf? Document
    {
        get => GetValue(DocumentProperty);
        set => SetValue(DocumentProperty, value);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != DocumentProperty)
            return;
        isNear = false;
        down.Offset = default;
        aside.Offset = default;
        pages.Children.Clear();
        if (Document is { } document)
            for (var i = 0; i < document.Pages.Count; i++)
                pages.Children.Add(new Page(document, i));
        InvalidateMeasure();
    }

    protected override Size MeasureOverride(Size available)
    {
        // With 400 available, down is 400 wide, or 880 when near; aside then scrolls across the
        // excess.
        down.Width = available.Width * (isNear ? Near : 1);
        return base.MeasureOverride(available);
    }

    void Zoom(object? sender, TappedEventArgs e)
    {
        var finger = e.GetPosition(this);
        var place = e.GetPosition(pages);
        // Taken before the new layout, which changes these bounds: the offsets need the tap's
        // share of the old size. If the pages grow from 376 to 856 wide, x 94 becomes 214.
        var before = pages.Bounds;
        isNear = !isNear;
        InvalidateMeasure();
        // Lays out at once, so that the offsets below are worked out from the new bounds.
        UpdateLayout();
        // What was tapped stays under the finger.
        aside.Offset = new(place.X / before.Width * pages.Bounds.Width - finger.X, 0);
        down.Offset = new(0, place.Y / before.Height * pages.Bounds.Height - finger.Y);
    }

    /// <summary>A sheet of paper. It is printed when it comes into view, as sharp as it shows, and blank again once it has left.</summary>
    sealed class Page : Control
    {
        readonly IPdf document;
        readonly int number;
        Rect view;
        Bitmap? print;
        /// <summary>
        /// The pixel width last asked for, 0 for no print. It is set before the drawing is awaited,
        /// so it may be ahead of print.
        /// </summary>
        int width;

        public Page(IPdf document, int number)
        {
            this.document = document;
            this.number = number;
            EffectiveViewportChanged += (_, e) =>
            {
                view = e.EffectiveViewport;
                Print();
            };
            SizeChanged += (_, _) => Print();
        }

        /// <summary>
        /// Keeps the proportions of the page: one of 200 by 300 is 600 high at a width of 400.
        /// </summary>
        protected override Size MeasureOverride(Size available) =>
            new(available.Width, available.Width * document.Pages[number].Height / document.Pages[number].Width);

        async void Print()
        {
            // The 200 around the viewport let a page print shortly before it is seen. At a scaling
            // of 1.5, a page 400 wide asks for 600 pixels; one out of range asks for 0.
            var wanted = view.Inflate(200).Intersects(new Rect(Bounds.Size))
                ? (int)(Bounds.Width * (TopLevel.GetTopLevel(this)?.RenderScaling ?? 1))
                : 0;
            if (wanted == width)
                return;
            width = wanted;
            var next = wanted > 0 ? await document.Draw(number, wanted) : null;
            // Zooming or scrolling during the await may have changed the wanted width; a late
            // drawing is then disposed of, not shown.
            if (width == wanted)
                Show(next);
            else
                next?.Dispose();
        }

        void Show(Bitmap? next)
        {
            print?.Dispose();
            print = next;
            InvalidateVisual();
        }

        protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
        {
            base.OnDetachedFromVisualTree(e);
            // Makes a drawing that is still under way count as outdated when it arrives, and lets
            // the page print again if it is attached anew.
            width = 0;
            Show(null);
        }

        public override void Render(DrawingContext context)
        {
            var paper = new Rect(Bounds.Size);
            context.FillRectangle(Brushes.White, paper);
            if (print != null)
                context.DrawImage(print, paper);
        }
    }
}
