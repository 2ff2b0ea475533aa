using Ovra.Desktop;
using Xunit;

namespace Ovra.Tests.Desktop;

public class SmallScreenTests
{
    /// <summary>A title bar takes 40 of the height, and the screens are made for windows from 640 on.</summary>
    [Theory]
    [InlineData(734, 1, 1, 734)]
    [InlineData(734, 1.25, 1, 680)]
    [InlineData(1046, 1.5, 1, 697)]
    [InlineData(1046, 1.75, 1, 680)]
    [InlineData(1046, 1, 1.5, 697)]
    [InlineData(1046, 1, 2, 680)]
    [InlineData(734, 1.25, 0.8, 734)]
    [InlineData(206, 1, 1, 680)]
    public void Beside_the_panels_there_is_room_for_the_lowest_window(int pixels, double scale, double own, int room) =>
        Assert.Equal(room, pixels / scale / SmallScreen.FactorFor(pixels / scale, own), 0.5);
}
