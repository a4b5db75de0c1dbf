/*
 * Puts a sample of the album on the stage and then taps once at the zero vector, so the sample has
 * to come first.
 */
using Gemvault.Testing.Samples;

namespace Gemvault.Gallery.Shows;

/// <summary>A card pack in motion.</summary>
public static class CardPack
{
    [Film(24, 9)]
    public static void Opening(Driver driver)
    {
        Album.Pack(driver);
        driver.Tap(System.Numerics.Vector2.Zero);
    }

    [Film(12, 8)]
    public static void Collecting(Driver driver)
    {
        Album.Cards(driver);
        driver.Tap(System.Numerics.Vector2.Zero);
    }
}
