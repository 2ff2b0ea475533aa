using Avalonia.Controls;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace Ovra.Marketplace.Reviews;

public partial class ReviewRow : UserControl
{
    public ReviewRow()
    {
        InitializeComponent();
        AddHandler(
            Button.ClickEvent,
            (_, _) =>
            {
                var before = Field;
                Dispatcher.UIThread.Post(
                    () =>
                    {
                        if (Field is { } field && field != before)
                            focusComment(field);
                    },
                    DispatcherPriority.Loaded
                );
            }
        );
    }

    /// <summary>Where a text is being edited or a reply written.</summary>
    TextBox? Field => this.GetVisualDescendants().OfType<TextBox>().FirstOrDefault(box => box.IsEffectivelyVisible);

    static void focusComment(TextBox field)
    {
        field.Focus();
        field.CaretIndex = field.Text?.Length ?? 0;
    }
}
