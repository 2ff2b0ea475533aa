using Avalonia;
using Avalonia.Controls;
using Avalonia.Data;
using Avalonia.Media;
using Ovra.Design.Controls;

namespace Ovra.Foundation.Panels;

/// <summary>Shows a <see cref="Panels.Prompt"/> over the screen. Its buttons are "PromptYes" and "PromptNo".</summary>
public sealed class PromptLayer : Layer
{
    public static readonly StyledProperty<Prompt?> PromptProperty = AvaloniaProperty.Register<PromptLayer, Prompt?>(nameof(Prompt));
    public static readonly StyledProperty<DrawingGroup?> ArtProperty = Sticker.ArtProperty.AddOwner<PromptLayer>();

    IDisposable? opening;

    public Prompt? Prompt
    {
        get => GetValue(PromptProperty);
        set => SetValue(PromptProperty, value);
    }
    public DrawingGroup? Art
    {
        get => GetValue(ArtProperty);
        set => SetValue(ArtProperty, value);
    }

    protected override Type StyleKeyOverride => typeof(Layer);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        if (change.Property == IsOpenProperty && IsOpen)
            Content ??= new PromptView { DataContext = this };
        base.OnPropertyChanged(change);
        if (change.Property != PromptProperty)
            return;
        opening?.Dispose();
        Dismissed = Prompt?.NoCommand;
        opening =
            Prompt == null
                ? null
                : Bind(IsOpenProperty, CompiledBinding.Create<Prompt, bool>(p => p.IsOpen, Prompt, mode: BindingMode.TwoWay));
    }
}

public sealed partial class PromptView : UserControl
{
    public PromptView() => InitializeComponent();
}
