using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The throne room that takes the area's place on the home page during a season.</summary>
public sealed class ChampionsHall : Node
{
    private readonly Sprite room = Room();
    private readonly Node dais = new()
    {
        Children =
        {
            new Rays(14, 520, Theme.GlowGold.WithAlpha(0.55f)) { Position = FromTopLeft.OfScreen(540, 830) },
            new Sprite("champions/cushion") { Position = FromTopLeft.OfScreen(540, 1056) },
            Crown(FromTopLeft.OfScreen(540, 850), 1.05f),
        },
    };

    public ChampionsHall()
    {
        Fill = Vector2.Zero;
        room.Children.Add(dais);
        Children.Add(room);
    }

    /// <summary>Makes the room bounce. A still copy behind it hides the area while it is smaller than the page.</summary>
    public void Punch()
    {
        var copy = Room();
        Children.Insert(0, copy);
        room.PunchScale(0.2f, 1, 2).OnEnd(copy.Destroy);
    }

    internal static Puppet Crown(Vector2 position, float scale) =>
        new Puppet("champions/floating_crown") { Position = position, UniformScale = scale }.Idling();

    internal static Puppet Herald(Vector2 position, float scale) =>
        new Puppet("champions/herald") { Position = position, UniformScale = scale }.Idling();

    protected override void OnResized() => dais.UniformScale = Height / Screen.ReferenceHeight;

    private static Sprite Room() => new("champions/throne_room") { Fill = Vector2.Zero };
}
