using Gemvault.Foundation;

namespace Gemvault.App;

/// <summary>
/// Clouds that roll together over the whole screen and part again. They belong to no scene, so that one scene can take the place of
/// another behind them; nothing can be touched until they have gone.
/// </summary>
public sealed class CloudCurtain : Node
{
    private const float CloseSeconds = 0.42f,
        OpenSeconds = 0.5f,
        Away = 1250,
        Spread = 2000;
    private const float Drift = 160,
        DriftSeconds = 3;
    private const int Rows = 7,
        InFront = 1000;

    /// <summary>The far clouds are bluer and larger than the near ones.</summary>
    private static readonly (Color Tint, float Place)[] depths =
    [
        (Color.White, 420),
        (Color.Hex("#e6f5ff"), 130),
        (Color.Hex("#c4e4fa"), 330),
    ];

    /// <summary>Every depth has three of them. Clouds of any size at all would each have to be drawn anew, for every curtain.</summary>
    private static readonly float[] sizes = [1.25f, 1.45f, 1.7f, 1.95f, 2.25f];

    private readonly Sprite mist = new("")
    {
        Fill = Vector2.Zero,
        Tint = Color.Hex("#b4dcf8"),
        Alpha = 0,
    };
    private readonly List<(Sprite Cloud, float Place)> clouds = [];

    public CloudCurtain()
    {
        (Fill, Layer, Order, IsTouchable) = (Vector2.Zero, Engine.Layer.GuideLayer, InFront, true);
        Children.Add(mist);
        var random = Stage.Current.ShowRandom;
        for (int depth = depths.Length - 1; depth >= 0; depth--)
        for (int i = 0; i < Rows; i++)
            Add(
                depths[depth].Tint,
                sizes[depth + random.Int(3)],
                depths[depth].Place + random.Float(-90, 90),
                Spread * ((i + random.Float()) / Rows - 0.5f)
            );
    }

    /// <summary>Covers the screen.</summary>
    public static async Flow<CloudCurtain> Close()
    {
        var curtain = new CloudCurtain();
        Stage.Current.Root.Children.Add(curtain);
        AudioManager.PlayAudio("g_board_flyIn");
        _ = curtain.mist.FadeTo(1, CloseSeconds);
        await Flow.All(
            curtain.clouds.Select((each, i) => (Flow)each.Cloud.MoveXTo(each.Place, CloseSeconds - 0.01f * (i % 5)).Ease(Ease.OutCubic))
        );
        // However long it takes behind them, they never stand still.
        foreach (var (cloud, place) in curtain.clouds)
            _ = cloud.MoveXTo(place - MathF.Sign(place) * Drift, DriftSeconds).Ease(Ease.OutSine);
        return curtain;
    }

    /// <summary>Two clouds that come from both sides.</summary>
    private void Add(Color tint, float zoom, float place, float y)
    {
        foreach (float side in (float[])[-1, 1])
        {
            var cloud = new Sprite("critters/cloud")
            {
                Tint = tint,
                UniformScale = zoom,
                FlipX = side > 0,
                Position = new(side * (place + Away), y - side * 60),
            };
            clouds.Add((cloud, side * place));
            Children.Add(cloud);
        }
    }

    /// <summary>Gives the screen free, and is gone.</summary>
    public async Flow Open()
    {
        IsTouchable = false;
        clouds.ForEach(each => Stage!.Tweens.Kill(each.Cloud));
        _ = mist.FadeTo(0, OpenSeconds / 2);
        await Flow.All(
            clouds.Select(
                (each, i) =>
                    (Flow)
                        each.Cloud.MoveXTo(each.Place + MathF.Sign(each.Place) * Away, OpenSeconds).Delay(0.02f * (i % 5)).Ease(Ease.InQuad)
            )
        );
        Destroy();
    }
}
