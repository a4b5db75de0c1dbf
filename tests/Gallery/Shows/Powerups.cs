/*
 * Sets powerups off on a board of seven by seven gems. Field writes the layout with one or two
 * special characters in the middle, On builds the board and lets it settle, and the show then
 * queues a click for a single powerup or a swap for a pair. In the layouts - and | are rockets, x
 * is a bomb, o a flybomb and * a rainbow. The shows return without waiting, so that the film has
 * the effect itself. Coming needs no board and plays the bare animations.
 */
namespace Gemvault.Gallery.Shows;

/// <summary>Powerups going off, each in its first second.</summary>
public static class Powerups
{
    /// <summary>
    /// The swap brings the R at (4, 2) down into the fourth row, where it joins the two at (2, 3)
    /// and (3, 3) to make three in a row.
    /// </summary>
    [Film(16, 2)]
    public static void Match(Driver driver) =>
        On(
            driver,
            """
            RYBGPRY
            GBPRYGB
            YRGBRPG
            BGRRBYP
            PYBPGRY
            RBYGPBG
            GPRYBGR
            """
        )
            .Board.QueueSwap(new(4, 2), new(4, 3));

    [Film(16, 3)]
    public static void Rocket(Driver driver) => On(driver, Field('-')).Board.QueueClick(new(3, 3));

    [Film(16, 3)]
    public static void Bomb(Driver driver) => On(driver, Field('x')).Board.QueueClick(new(3, 3));

    [Film(24, 4)]
    public static void Bomb_bomb(Driver driver) => On(driver, Field('x', 'x')).Board.QueueSwap(new(3, 3), new(4, 3));

    [Film(24, 4)]
    public static void Rocket_rocket(Driver driver) => On(driver, Field('-', '|')).Board.QueueSwap(new(3, 3), new(4, 3));

    [Film(24, 4)]
    public static void Rocket_bomb(Driver driver) => On(driver, Field('-', 'x')).Board.QueueSwap(new(3, 3), new(4, 3));

    [Film(24, 4)]
    public static void Flybomb(Driver driver) => On(driver, Field('o')).Board.QueueClick(new(3, 3));

    [Film(24, 4)]
    public static void Flybomb_flybomb(Driver driver) => On(driver, Field('o', 'o')).Board.QueueSwap(new(3, 3), new(4, 3));

    [Film(24, 4)]
    public static void Flybomb_bomb(Driver driver) => On(driver, Field('o', 'x')).Board.QueueSwap(new(3, 3), new(4, 3));

    /// <summary>
    /// The rocket stands at (3, 3) here and the flybomb beside it, whereas the other mixed flybomb
    /// shows have the flybomb at (3, 3).
    /// </summary>
    [Film(24, 4)]
    public static void Flybomb_rocket(Driver driver) => On(driver, Field('|', 'o')).Board.QueueSwap(new(3, 3), new(4, 3));

    /// <summary>Four in a row become a rocket, which then flies.</summary>
    [Film(24, 4)]
    public static void Created(Driver driver)
    {
        var board = On(
            driver,
            """
            RYBGPRY
            GBPRYGB
            YRGBRPG
            BRRPRBY
            PYBRGRY
            RBYGPBG
            GPRYBGR
            """
        );
        // The R from (3, 4) fills the gap at (3, 3), so the fourth row reads BRRRRBY, with four R
        // in columns 1 to 4.
        board.Board.QueueSwap(new(3, 4), new(3, 3));
        board.Seconds(0.15f);
    }

    /// <summary>The spawn and idle animations of each powerup.</summary>
    [Film(12, 5)]
    public static Node Coming()
    {
        string[] clips = ["ani_spawn", "rainbow_spawn", "boost_spawn", "streak_spawn", "ani_idle"];
        var all = new Node { Size = new(600, 720) };
        foreach (string name in (ReadOnlySpan<string>)["bomb", "rocket", "flybomb", "rainbow"])
        foreach (string clip in clips)
        {
            // The number of pieces added so far is the index of this one: five clips fill a
            // column, and each powerup has its own. The eighth piece has index 7, so column 1 and
            // row 2, and stands at (-73, -10). Both fives have to match the number of clips.
            var piece = new Puppet($"powerups/{name}")
            {
                Position = new(all.Children.Count / 5 * 145 - 218, 260 - all.Children.Count % 5 * 135),
            };
            piece.Play(clip, loop: clip == "ani_idle");
            all.Children.Add(piece);
        }
        return all;
    }

    /// <summary>
    /// The two characters land at (3, 3), the centre, and (4, 3), the cells that the shows click
    /// and swap. No three equal gems stand in line without them, so nothing matches before the
    /// powerup goes off. Rainbows uses the same layout.
    /// </summary>
    internal static string Field(char middle, char beside = 'B') =>
        $"""
            RYBGPRY
            GBPRYGB
            YRGBRPG
            BGR{middle}{beside}YP
            PYBPGRY
            RBYGPBG
            GPRYBGR
            """;

    /// <summary>A settled board.</summary>
    internal static BoardFixture On(Driver driver, string rows)
    {
        var board = new BoardFixture(rows, "RYBGP", driver: driver);
        driver.Seconds(0.5f);
        return board;
    }
}
