/*
 * Drags on nested or neighbouring scroll views and checks by their Offset which one moved. Each
 * test puts its views on the Stage first and connects them with a syncher before the drag.
 */
namespace Gemvault.Engine.Tests;

public sealed class ScrollSyncherTests
{
    private readonly Driver driver = new();

    /// <summary>
    /// With the syncher on, a sideways drag moves main, and a diagonal one of equal parts goes to
    /// sub. With it off, sub still scrolls vertically by itself, but a sideways drag that starts on
    /// it moves nothing and dragEndEvent stays silent.
    /// </summary>
    [Theory]
    [InlineData(true, -300, 0, "main", 1)]
    [InlineData(true, -300, 300, "sub", 1)]
    [InlineData(false, -300, 0, "", 0)]
    [InlineData(false, 0, 300, "sub", 0)]
    public void A_drag_moves_the_view_that_scrolls_its_way(bool isEnabled, float x, float y, string moved, int endsReported)
    {
        var sub = new Scroll
        {
            Size = new(3000, 1000),
            Content = new Node { Size = new(1000, 3000) },
        };
        var main = new Scroll
        {
            Size = new(1000, 1000),
            Direction = ScrollDirection.Right,
            Content = sub,
        };
        driver.Stage.Root.Children.Add(main);
        var syncher = new ScrollRectSyncher(main, sub) { IsEnabled = isEnabled };
        int ends = 0;
        syncher.dragEndEvent += () => ends++;
        driver.Drag(Vector2.Zero, new(x, y));
        Assert.Equal((moved == "main", moved == "sub", endsReported), (main.Offset != 0, sub.Offset != 0, ends));
    }

    [Fact]
    public void A_drag_on_an_area_beside_a_view_scrolls_it()
    {
        var view = new Scroll
        {
            Size = new(400, 1000),
            X = 300,
            Content = new Node { Size = new(400, 3000) },
        };
        driver.Stage.Root.Children.Add([view, new SimpleScrollRectSyncher(view) { Size = new(200, 1000) }]);
        driver.Drag(Vector2.Zero, new(0, 300));
        Assert.True(view.Offset > 250);
    }
}
