namespace Gemvault.Gallery.Shows;

/// <summary>Rainbows at work, alone and with every other powerup.</summary>
public static class Rainbows
{
    [Film(48, 4)] public static void Alone(Driver driver) => Powerups.On(driver, Powerups.Field('*')).Board.QueueClick(new(3, 3));
    [Film(60, 4)] public static void Bomb(Driver driver) => Join(driver, 'x');
    [Film(60, 4)] public static void Flybomb(Driver driver) => Join(driver, 'o');
    [Film(60, 4)] public static void Rocket(Driver driver) => Join(driver, '-');
    [Film(48, 4)] public static void Pair(Driver driver) => Join(driver, '*');

    private static void Join(Driver driver, char other) => Powerups.On(driver, Powerups.Field('*', other)).Board.QueueSwap(new(3, 3), new(4, 3));
}
