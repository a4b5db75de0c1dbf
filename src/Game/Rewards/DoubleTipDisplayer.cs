/*
 * Builds the tip's panel around its contents: RunningEvents picks the icons, their number sets the
 * width, the height of the text wrapped to that width sets the panel's height, and both are then
 * placed from the panel's edges.
 */
using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>A tip that shows the current token multiplier and the running events it applies to.</summary>
public class DoubleTipDisplayer : CollectEventMainTipBase
{
    private const float CellWidth = 145;

    public override void ShowTip(CommonTipParams tipParams)
    {
        string[] icons = [.. RunningEvents()];
        // Never narrower than three cells, which leaves room for the text: 0 to 3 icons give 495,
        // 5 give 785.
        float width = Math.Max(3, icons.Length) * CellWidth + 60;
        var context = new DarkText(34)
        {
            Wraps = true,
            MaxWidth = width - 70,
            Text = tipParams.context ?? "",
        };
        panelRect.Size = new(width, context.Height + (icons.Length > 0 ? 210 : 68));
        // Keeps the text 34 below the top edge; without icons the panel is 68 taller than the
        // text, so Y is 0.
        context.Y = panelRect.Height / 2 - 34 - context.Height / 2;
        panelRect.Children.Add(context);
        for (int i = 0; i < icons.Length; i++)
        {
            // Centres the row: 2 icons sit at x -72.5 and 72.5. Integer division would drop that
            // half cell.
            var position = new Vector2((i - (icons.Length - 1) / 2f) * CellWidth, 96 - panelRect.Height / 2);
            panelRect.Children.Add(new Sprite(icons[i]) { Position = position }.FitInto(112));
            panelRect.Children.Add(new LightText(38) { Text = $"×{tipParams.doubleTimes}", Position = position + new Vector2(34, -40) });
        }
    }

    /// <summary>The icons of the events whose tokens are multiplied.</summary>
    public static IEnumerable<string> RunningEvents()
    {
        // The checks are independent, and their order is the icons' order from left to right.
        if (OneToOneDataMgr.Instance.IsEventOnGoing())
            yield return "events/event_duel";
        if (CollectDataMgr.Instance.ActiveCheck())
            yield return "events/event_collect";
        if (BattlePassDataMgr.Instance.ActiveCheck())
            yield return "events/event_pass";
        if (TrophyHuntDataMgr.Instance.IsAvailable)
            yield return "events/event_cup";
        if (ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.InActivity)
            yield return "events/event_champions";
    }
}
