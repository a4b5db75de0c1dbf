using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The animated figures that the race's pages share.</summary>
internal static class KartRaceScenery
{
    /// <summary>A kart seen from the front, shaking with its engine.</summary>
    public static Sprite FrontKart(string picture, Vector2 position, float width)
    {
        var kart = new Sprite(picture) { Position = position, Rotation = -0.4f }.FitInto(width);
        kart.MoveBy(new(0, width / 140), 0.07f + width / 12000).Oscillate();
        kart.RotateTo(0.4f, 0.31f).Oscillate();
        return kart;
    }

    /// <summary>The closed chest of a place from 1 to 3, centred on a position.</summary>
    public static RewardChest Chest(int place, Vector2 position, float width)
    {
        float scale = width / 300;
        var chest = new RewardChest { Position = position - new Vector2(0, 132 * scale), UniformScale = scale };
        ShowPlace(chest, place);
        return chest;
    }

    public static void ShowPlace(RewardChest chest, int place)
    {
        if (KartRaceDataMgr.Instance.GetBoxAssetByRank(place) is { } skin)
            chest.Skin = skin;
    }

    /// <summary>The dog that waves the chequered flag.</summary>
    public static Node Marshal(Vector2 position)
    {
        var flag = new Sprite("race/finish_flag")
        {
            Position = new(-72, 12),
            Pivot = new(0.12f, 0.03f),
            Size = new(176, 220),
            Rotation = -5,
        };
        flag.RotateTo(12, 0.5f).Oscillate();
        return new() { Position = position, Children = { flag, new Sprite("race/dog_marshal").FitInto(220) } };
    }
}
