namespace Gemvault.Rewards;

/// <summary>A chest of assets/art/chests with its lid on.</summary>
public sealed class ClosedChest : Sprite
{
    private readonly Sprite lid = new() { Fill = Vector2.Zero };

    public ClosedChest(float width, string? skin = null)
    {
        Size = new(width, width * 280 / 300);
        Skin = skin;
        Children.Add(lid);
    }

    /// <summary>The name of its picture.</summary>
    public string? Skin
    {
        set
        {
            Picture = value;
            lid.Picture = value is null ? null : $"{value}_lid";
        }
    }
}
