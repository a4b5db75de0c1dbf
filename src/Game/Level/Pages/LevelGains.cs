using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Level;

/// <summary>What a won level has brought: coins leap into it one by one, and one star.</summary>
public sealed class LevelGains : Sprite
{
    private const int MostCoins = 8,
        CoinsAFlight = 8;
    private const float Pause = 0.07f;

    private readonly Sprite coin = new Sprite("ui/coin") { X = -256 }.FitInto(122),
        star = new Sprite("ui/star") { X = 118 }.FitInto(128);
    private readonly Label coinText = new LightText(68) { X = -98, MaxWidth = 176 },
        starText = new LightText(68) { Text = "+1", X = 240 };

    /// <param name="hasStar">Rounds of the champions league bring none.</param>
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
                    Tint = Color.White.Fade(0.35f),
                    X = 14,
                },
            ]);
        else
            (coin.X, coinText.X) = (-110, 50);
    }

    /// <summary>Empties it, to be filled.</summary>
    public void Clear()
    {
        coinText.Text = "";
        star.UniformScale = starText.UniformScale = 0;
    }

    /// <summary>Lets coins fly in from a place on the stage, and counts them as they arrive.</summary>
    public async Flow FillCoins(int coins, Vector2 from)
    {
        int flights = Math.Clamp(coins / CoinsAFlight, Math.Min(1, coins), MostCoins),
            arrived = 0;
        if (flights > 0)
            AudioManager.PlayAudio("g_gold_appear");
        for (int i = 0; i < flights; i++)
        {
            var flyer = new FlyingCoin { Layer = Engine.Layer.PopupUICanvas };
            Parent!.Children.Add(flyer);
            flyer.WorldPosition = from + Stage!.ShowRandom.InCircle() * 110;
            flyer.SetTargetPosition(coin.WorldPosition, Arrive);
            Flow.Run(flyer.MoveStart());
            await Flow.Delay(Pause);
        }

        void Arrive()
        {
            arrived++;
            coinText.Say("Number_Gain", coins * arrived / flights);
            coinText.PunchScale(0.2f, 0.25f, 6, 0.3f);
            coin.PunchScale(0.16f, 0.25f, 6, 0.3f);
            AudioManager.PlayAudio("g_gold_levelAdd");
        }
    }

    /// <summary>Lets the star of the level leap in from a place on the stage.</summary>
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
        star.UniformScale = 1;
        _ = star.PunchScale(0.4f, 0.4f, 6, 0.4f);
        Particles.Play("arrive", star);
        await starText.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }
}
