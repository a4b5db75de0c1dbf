using Gemvault.Board;

namespace Gemvault.Interface;

// Each array of variants holds one entry for normal, hard and super hard.

/// <summary>Switches the style of labels.</summary>
public class FontMatSwitcher : AssetSwitcher
{
    public Label[] texts { get; set; } = [];
    public TextStyle[] mats { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        foreach (var text in texts)
            text.Style = mats[(int)difficulty];
    }
}

/// <summary>Switches the font of labels.</summary>
public class FontSwitcher : AssetSwitcher
{
    public Label[] texts { get; set; } = [];
    public Font[] fonts { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        foreach (var text in texts)
            text.Font = fonts[(int)difficulty];
    }
}

/// <summary>Switches the fill colour of labels.</summary>
public class TextColorSwitcher : AssetSwitcher
{
    public Label[] texts { get; set; } = [];
    public Color[] colors { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        foreach (var text in texts)
            text.Style = text.Style with { Fill = colors[(int)difficulty] };
    }
}

/// <summary>Switches the picture of sprites.</summary>
public class ImageSwitcher : AssetSwitcher
{
    public Sprite[] images { get; set; } = [];
    public string[] sprites { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        foreach (var image in images)
            image.Picture = sprites[(int)difficulty];
    }
}

/// <summary>Shows one node and hides the others.</summary>
public class ObjectSwitcher : AssetSwitcher
{
    public Node[] objs { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        for (int i = 0; i < objs.Length; i++)
            objs[i].IsActive = i == (int)difficulty;
    }
}

/// <summary>Forwards the difficulty to other switchers.</summary>
public class GroupSwitcher : AssetSwitcher
{
    public AssetSwitcher?[] subAssets { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        foreach (var asset in subAssets)
            asset?.SetDifficultyLevel(difficulty);
    }

    public override void SetDifficultyLevel(GameLevel gameLevel)
    {
        foreach (var asset in subAssets)
            asset?.SetDifficultyLevel(gameLevel);
    }
}
