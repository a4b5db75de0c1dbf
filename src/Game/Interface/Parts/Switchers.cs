using Gemvault.Board;

namespace Gemvault.Interface;

// Each list of looks holds one entry for normal, hard and super hard.

/// <summary>Paints labels in another style.</summary>
public class FontMatSwitcher : AssetSwitcher
{
    public Label[] texts { get; set; } = [];
    public TextStyle[] mats { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty) => Array.ForEach(texts, text => text.Style = mats[(int)difficulty]);
}

/// <summary>Gives the letters of labels another colour.</summary>
public class TextColorSwitcher : AssetSwitcher
{
    public Label[] texts { get; set; } = [];
    public Color[] colors { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty) =>
        Array.ForEach(texts, text => text.Style = text.Style with { Fill = colors[(int)difficulty] });
}

/// <summary>Changes pictures.</summary>
public class ImageSwitcher : AssetSwitcher
{
    public Sprite[] images { get; set; } = [];
    public string[] sprites { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty) =>
        Array.ForEach(images, image => image.Picture = sprites[(int)difficulty]);
}

/// <summary>Shows one thing and hides the others.</summary>
public class ObjectSwitcher : AssetSwitcher
{
    public Node[] objs { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        for (int i = 0; i < objs.Length; i++)
            objs[i].IsActive = i == (int)difficulty;
    }
}

/// <summary>Hands its choice on to other switchers.</summary>
public class GroupSwitcher : AssetSwitcher
{
    public AssetSwitcher?[] subAssets { get; set; } = [];

    public override void SetDifficultyLevel(DifficultyLevel difficulty) =>
        Array.ForEach(subAssets, asset => asset?.SetDifficultyLevel(difficulty));

    public override void SetDifficultyLevel(GameLevel gameLevel) => Array.ForEach(subAssets, asset => asset?.SetDifficultyLevel(gameLevel));
}
