using Gemvault.Board;
using Gemvault.Pieces;
using Gemvault.Props;

namespace Gemvault.Gallery.Shows;

/// <summary>The four props at work, each from where the level takes it.</summary>
public static class Props
{
    private static readonly GridPosition goal = new(2, 4);

    [Film(16, 4)] public static void Hammer(Driver driver) => Take(driver, new Hammer(), new(-400, -840)).PropActivate(goal);
    [Film(20, 3)] public static void Arrow(Driver driver) => Take(driver, new Gun(), new(510, -152)).PropActivate(GameBoardManager.instance.slotGrid, goal);
    [Film(24, 3)] public static void Cannon(Driver driver) => Take(driver, new Cannon(), new(-116, -830)).PropActivate(GameBoardManager.instance.slotGrid, goal);
    [Film(36, 4)] public static void Dice(Driver driver) => Take(driver, new Dice(), new(0, -40)).PropActivate();

    private static T Take<T>(Driver driver, T prop, Vector2 place) where T : BoardEffect
    {
        var board = Powerups.On(driver, Powerups.Field('P')).Board;
        board.Children.Add(prop);
        prop.WorldPosition = place;
        board.AddAction(prop);
        return prop;
    }
}
