using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>An area in miniature: a floating isle with its buildings and a name ribbon, under clouds while it is locked.</summary>
public sealed class AreaIsle : Node, IStep
{
    /// <summary>The distance between two isles of the list, at <see cref="ListScale"/>.</summary>
    public const float RowHeight = 520;
    public const float ListScale = 0.86f;

    private const float BuildingScale = 0.6f;
    private static readonly Color lockedTint = Color.Hex("#a9b6e0");
    private static readonly Vector2[] feet = [new(-185, 72), new(190, 72), new(0, 0), new(-235, -78), new(240, -78)];

    private readonly Sprite areaImage = new();
    private readonly Node buildings = new();
    private readonly Node LockIcon;

    public AreaIsle()
    {
        string cloud = BuildManager.AreaInfo.lockedbg;
        LockIcon = new Node
        {
            Name = "Locked",
            IsActive = false,
            Children =
            {
                new Sprite(cloud) { Position = new(-190, -110), UniformScale = 0.85f },
                new Sprite(cloud)
                {
                    Position = new(190, -104),
                    UniformScale = 0.85f,
                    FlipX = true,
                },
                new Sprite("ui/lock") { Y = -24 }.FitInto(150),
            },
        };
        Content.Children.Add([areaImage, buildings, LockIcon, Banner]);
        Children.Add(Content);
    }

    /// <summary>What floats up and down; add labels and buttons here.</summary>
    public Node Content { get; } = new();
    public Ribbon Banner { get; } = new(Hue.Blue) { Size = new(680, 132), Y = -186 };

    /// <summary>Shows an isle without buildings.</summary>
    public void Show(string picture)
    {
        areaImage.Picture = picture;
        buildings.Children.Clear();
    }

    public void Show(string picture, int areaID, IReadOnlyList<int> stages)
    {
        Show(picture);
        for (int i = 0; i < feet.Length; i++)
        {
            var building = new Puppet($"areas/area_{areaID:00}_b{i + 1}") { Position = feet[i], UniformScale = BuildingScale };
            if (stages[i] > 0)
                building.Play($"ani_build_{Math.Min(stages[i], BuildManager.StagesPerBuilding)}_idle", loop: true);
            buildings.Children.Add(building);
        }
    }

    /// <summary>Greys out what is shown and covers it with clouds, or clears it again.</summary>
    public void SetLocked(bool isLocked)
    {
        LockIcon.IsActive = isLocked;
        areaImage.Tint = isLocked ? lockedTint : Color.White;
        if (!isLocked)
            return;
        foreach (var part in buildings.SelfAndDescendants().OfType<Sprite>())
            part.Tint = lockedTint;
    }

    public void Step() => Content.Y = 6 * (float)Math.Sin(Stage!.Clock.Time * 1.4 + X);
}
