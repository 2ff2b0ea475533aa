using System.ComponentModel;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.Media;
using Ovra.Design.Touch;

namespace Ovra.Home.Bubbles;

/// <summary>Moves the drawer: menu or panel rise from below and carry the row of bubbles.</summary>
public partial class HomeDrawer : UserControl
{
    /// <summary>What lies below the row at rest.</summary>
    const double RowFoot = 106;

    /// <summary>How fast everything nears its place: a fraction of the way each second.</summary>
    const double Speed = 12;

    readonly Motion motion;
    readonly Riser row,
        menu,
        panel;
    animController? shown;

    public HomeDrawer()
    {
        InitializeComponent();
        motion = new(this);
        row = new(Shelf);
        menu = new(Menu);
        panel = new(PanelHost);
        Scrim.PointerPressed += (_, _) => shown?.BackgroundClick();
        // A panel that grows while it is open takes the row along.
        PanelHost.SizeChanged += (_, _) =>
        {
            if (shown?.ButtonsUp == true)
                motion.Run(Step);
        };
    }

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        if (shown != null)
            shown.PropertyChanged -= Changed;
        shown = (DataContext as Drawer)?.Menu;
        if (shown != null)
            shown.PropertyChanged += Changed;
    }

    protected override void OnLoaded(RoutedEventArgs e)
    {
        base.OnLoaded(e);
        // A link may have opened its bubble before the drawer was there.
        if (shown?.ButtonsUp == true)
            Move();
    }

    void Changed(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName is nameof(animController.MenuIsUp) or nameof(animController.ButtonsUp))
            Move();
    }

    void Move()
    {
        Menu.IsVisible |= shown!.MenuIsUp;
        PanelHost.IsVisible |= shown.ButtonsUp;
        // Its height says how far it has to rise.
        UpdateLayout();
        motion.Run(Step);
    }

    bool Step(double seconds)
    {
        var part = Motion.IsOn ? Math.Min(1, Speed * seconds) : 1;
        var menuTo = shown!.MenuIsUp ? Menu.Bounds.Height : 0;
        var panelTo = shown.ButtonsUp ? PanelHost.Bounds.Height : 0;
        var rowTo = Math.Max(0, Math.Max(menuTo, panelTo) - RowFoot);
        var moves =
            row.Near(rowTo, 0, part) | menu.Near(menuTo, Menu.Bounds.Height, part) | panel.Near(panelTo, PanelHost.Bounds.Height, part);
        Scrim.Opacity = Math.Clamp(row.Height / 100, 0, 1);
        Scrim.IsVisible = row.Height > 0;
        MenuBtn.Opacity = 1 - Scrim.Opacity;
        if (menu.Height == 0 && !shown.MenuIsUp)
            Menu.IsVisible = false;
        if (panel.Height == 0 && !shown.ButtonsUp)
            PanelHost.IsVisible = false;
        return moves;
    }

    /// <summary>Something that rises, by so many pixels now.</summary>
    sealed class Riser
    {
        readonly TranslateTransform place = new();

        public Riser(Visual visual) => visual.RenderTransform = place;

        public double Height { get; private set; }

        /// <summary>Goes a part of the way. False once it is there.</summary>
        /// <param name="hidden">How far below its place it starts.</param>
        public bool Near(double goal, double hidden, double part)
        {
            Height += (goal - Height) * part;
            if (Math.Abs(goal - Height) < 0.5)
                Height = goal;
            place.Y = hidden - Height;
            return Height != goal;
        }
    }
}
