using Gemvault.Foundation;

namespace Gemvault.App;

/// <summary>
/// A scene transition: clouds cover the screen and part again. It belongs to no scene, so scenes can be swapped behind it, and it blocks
/// input until it opens.
/// </summary>
public sealed class CloudCurtain : Node
{
    private const float CloseSeconds = 0.3f;
    private const float OpenSeconds = 0.34f;
    private const float OffscreenDistance = 1250;
    private const float Spread = 2000;
    private const float Drift = 160;
    private const float DriftSeconds = 3;
    private const int Rows = 7;
    private const int DrawOrder = 1000;

    /// <summary>The far clouds are bluer and larger than the near ones.</summary>
    private static readonly (Color Tint, float X)[] depths = [(Color.White, 420), (Color.Hex("#e6f5ff"), 130), (Color.Hex("#c4e4fa"), 330)];

    /// <summary>Each depth uses three of these scales. Arbitrary scales would make every curtain rasterize new images.</summary>
    private static readonly float[] scales = [1.25f, 1.45f, 1.7f, 1.95f, 2.25f];

    private readonly Sprite mist = new("")
    {
        Fill = Vector2.Zero,
        Tint = Color.Hex("#b4dcf8"),
        Alpha = 0,
    };
    private readonly List<(Sprite Cloud, float X)> clouds = [];

    public CloudCurtain()
    {
        Fill = Vector2.Zero;
        Layer = Engine.Layer.GuideLayer;
        Order = DrawOrder;
        IsTouchable = true;
        Children.Add(mist);
        var random = Stage.Current.VisualRandom;
        for (int depth = depths.Length - 1; depth >= 0; depth--)
        {
            for (int i = 0; i < Rows; i++)
            {
                float scale = scales[depth + random.Int(3)];
                float x = depths[depth].X + random.Float(-90, 90);
                float y = Spread * ((i + random.Float()) / Rows - 0.5f);
                AddPair(depths[depth].Tint, scale, x, y);
            }
        }
    }

    /// <summary>Covers the screen.</summary>
    public static async Flow<CloudCurtain> Close()
    {
        var curtain = new CloudCurtain();
        Stage.Current.Root.Children.Add(curtain);
        AudioManager.PlayAudio("g_board_flyIn");
        _ = curtain.mist.FadeTo(1, CloseSeconds);
        await Flow.All(
            curtain.clouds.Select((each, i) => (Flow)each.Cloud.MoveXTo(each.X, CloseSeconds - 0.01f * (i % 5)).Ease(Ease.OutCubic))
        );
        // Keep the clouds drifting, however long the scene takes to load.
        foreach (var (cloud, x) in curtain.clouds)
            _ = cloud.MoveXTo(x - MathF.Sign(x) * Drift, DriftSeconds).Ease(Ease.OutSine);
        return curtain;
    }

    /// <summary>Adds a pair of clouds, one entering from each side.</summary>
    private void AddPair(Color tint, float scale, float x, float y)
    {
        foreach (float side in (float[])[-1, 1])
        {
            var cloud = new Sprite("critters/cloud")
            {
                Tint = tint,
                UniformScale = scale,
                FlipX = side > 0,
                Position = new(side * (x + OffscreenDistance), y - side * 60),
            };
            clouds.Add((cloud, side * x));
            Children.Add(cloud);
        }
    }

    /// <summary>Uncovers the screen and destroys the curtain.</summary>
    public async Flow Open()
    {
        IsTouchable = false;
        foreach (var (cloud, _) in clouds)
            Stage!.Tweens.Kill(cloud);
        _ = mist.FadeTo(0, OpenSeconds / 2);
        await Flow.All(clouds.Select((each, i) => SlideOut(each.Cloud, each.X, delay: 0.02f * (i % 5))));
        Destroy();

        static Flow SlideOut(Sprite cloud, float x, float delay) =>
            cloud.MoveXTo(x + MathF.Sign(x) * OffscreenDistance, OpenSeconds).Delay(delay).Ease(Ease.InQuad);
    }
}
