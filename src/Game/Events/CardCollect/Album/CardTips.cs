using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>What the requests for the album's tips have in common.</summary>
internal static class CardTips
{
    public static CommonTipParams At(Node clicked, CommonTipDir direction, Vector2 offset) =>
        new()
        {
            pos = clicked.WorldPosition,
            clickObj = clicked,
            tipDir = direction,
            offsetX = offset.X,
            offsetY = offset.Y,
            extraWidth = 100,
        };
}
