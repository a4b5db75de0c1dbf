/*
 * Animates the coins and the star of a won level into their counters. Clear must come first: it
 * empties the coin text and shrinks the star and its label to nothing, and the two Fill methods
 * bring them back. FillCoins launches a few flying coins whose arrivals raise the number, while
 * FillStar moves a temporary sprite to the star's place and then reveals the real one.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Level;

/// <summary>The panel of the success popup that shows the coins and the star won.</summary>
public sealed class LevelGains : Sprite
{
    private const int MostCoins = 8;
    private const int CoinsAFlight = 8;
    private const float Pause = 0.07f;

    private readonly Sprite coin = new Sprite("ui/coin") { X = -256 }.FitInto(122);
    private readonly Sprite star = new Sprite("ui/star") { X = 118 }.FitInto(128);
    private readonly Label coinText = new LightText(68) { X = -98, MaxWidth = 176 };
    private readonly Label starText = new LightText(68) { Text = "+1", X = 240 };

    /// <param name="hasStar">False for champions league rounds, which give no star.</param>
    public LevelGains(bool hasStar)
        : base("ui/panel_dark")
    {
        Size = new(hasStar ? 692 : 420, 178);
        Children.Add([coin, coinText]);
        if (hasStar)
            Children.Add([
                star,
                starText,
                new Sprite("")
                {
                    Size = new(3, 112),
                    Tint = Color.White.WithAlpha(0.35f),
                    X = 14,
                },
            ]);
        else
        {
            // Without the star, the coin and its text move towards the middle of the narrower
            // panel.
            coin.X = -110;
            coinText.X = 50;
        }
    }

    /// <summary>Resets it before <see cref="FillCoins"/> and <see cref="FillStar"/>.</summary>
    public void Clear()
    {
        coinText.Text = "";
        star.UniformScale = 0;
        starText.UniformScale = 0;
    }

    /// <summary>Flies coins in from a world position and counts them as they arrive.</summary>
    public async Flow FillCoins(int coins, Vector2 from)
    {
        // One flight stands for about 8 coins, with at least one for any gain and 8 at most: 0
        // coins give no flight, 5 give 1, 20 give 2 and 100 give 8.
        int flights = Math.Clamp(coins / CoinsAFlight, Math.Min(1, coins), MostCoins);
        int arrived = 0;
        if (flights > 0)
            AudioManager.PlayAudio("g_gold_appear");
        for (int i = 0; i < flights; i++)
        {
            var flyer = new FlyingCoin { Layer = Engine.Layer.PopupUICanvas };
            Parent!.Children.Add(flyer);
            flyer.WorldPosition = from + Stage!.VisualRandom.InCircle() * 110;
            flyer.SetTargetPosition(coin.WorldPosition, Arrive);
            // The flight is not awaited, so FillCoins can return while coins are still in the air
            // and the count is still rising.
            Flow.Run(flyer.MoveStart());
            await Flow.Delay(Pause);
        }

        void Arrive()
        {
            arrived++;
            // Multiplying before dividing makes the last arrival show the exact total: 25 coins in
            // 3 flights show 8, 16 and 25.
            coinText.SetKey("Number_Gain", coins * arrived / flights);
            coinText.PunchScale(0.2f, 0.25f, 6, 0.3f);
            coin.PunchScale(0.16f, 0.25f, 6, 0.3f);
            AudioManager.PlayAudio("g_gold_levelAdd");
        }
    }

    /// <summary>Flies the star in from a world position.</summary>
    public async Flow FillStar(Vector2 from, float size)
    {
        AudioManager.PlayAudio("g_hammer_add");
        var flyer = new Sprite("ui/star").FitInto(size);
        Children.Add(flyer);
        flyer.WorldPosition = from;
        _ = flyer.RotateTo(-360, 0.6f);
        _ = flyer.ScaleTo(star.Width / flyer.Width, 0.6f).Ease(Ease.InQuad);
        await flyer.JumpTo(star.Position, 180, 1, 0.6f).Ease(Ease.InQuad);
        flyer.Destroy();
        // The flyer has just landed here at the star's width, so the real star takes its place
        // without a visible jump.
        star.UniformScale = 1;
        _ = star.PunchScale(0.4f, 0.4f, 6, 0.4f);
        Particles.Play("arrive", star);
        await starText.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }
}
