/*
 * Poses the breakable obstacles in all their stages on one board. The poses differ in what they
 * let ObstacleShow do with that board: measure it, tap the pieces or hit them.
 */
using Gemvault.Obstacles;

namespace Gemvault.Gallery.Shows;

/// <summary>Ball, coin, coin jar, vase, shell, sculpture and safe.</summary>
public static class ObstacleBreakables
{
    /// <summary>
    /// Digits stand for safes and equal their hits. For the others, three neighbouring letters run
    /// from 3 hits down to 1, such as u, v, w for the vase. Ball, coin and jar name no hits and
    /// keep their default.
    /// </summary>
    private static Legend Legend =>
        new()
        {
            ['b'] = new(nameof(Ball)),
            ['$'] = new(nameof(Coin)),
            ['j'] = new(nameof(Coinjar)),
            ['u'] = new(nameof(Vase)) { Hits = 3 },
            ['v'] = new(nameof(Vase)) { Hits = 2 },
            ['w'] = new(nameof(Vase)) { Hits = 1 },
            ['k'] = new(nameof(Shell)) { Hits = 3 },
            ['l'] = new(nameof(Shell)) { Hits = 2 },
            ['m'] = new(nameof(Shell)) { Hits = 1 },
            ['r'] = new(nameof(Sculpture)) { Hits = 3 },
            ['s'] = new(nameof(Sculpture)) { Hits = 2 },
            ['t'] = new(nameof(Sculpture)) { Hits = 1 },
            ['5'] = new(nameof(SafetyBox)) { Hits = 5 },
            ['4'] = new(nameof(SafetyBox)) { Hits = 4 },
            ['3'] = new(nameof(SafetyBox)) { Hits = 3 },
            ['2'] = new(nameof(SafetyBox)) { Hits = 2 },
            ['1'] = new(nameof(SafetyBox)) { Hits = 1 },
        };

    [Film(12, 18)]
    public static Box Resting(Driver driver) => ObstacleShow.BoundsOf(AllStages(driver));

    [Film(12, 3)]
    public static Box Tapped(Driver driver) => ObstacleShow.Tapped(AllStages(driver));

    [Film(16, 2)]
    public static Box Hit(Driver driver) => ObstacleShow.Hit(AllStages(driver));

    /// <summary>
    /// The top row holds vase, shell and sculpture from whole to nearly broken. A safe takes a
    /// block of two by two equal digits, so its rows must stay in step when the text is edited. The
    /// last column holds ball, coin and jar.
    /// </summary>
    private static BoardFixture AllStages(Driver driver) =>
        ObstacleShow.Open(driver, "uvwklmrst\n44332211b\n44332211$\n55######j\n55#######", Legend);
}
