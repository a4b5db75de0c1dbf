using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>Tells how many times the tokens count now, and for which running events.</summary>
public class DoubleTipDisplayer : CollectEventMainTipBase
{
    private const float Cell = 145;

    public override void ShowTip(CommonTipParams tipParams)
    {
        string[] icons = [.. RunningEvents()];
        float width = Math.Max(3, icons.Length) * Cell + 60;
        var context = new DarkText(34)
        {
            Wraps = true,
            MaxWidth = width - 70,
            Text = tipParams.context ?? "",
        };
        panelRect.Size = new(width, context.Height + (icons.Length > 0 ? 210 : 68));
        context.Y = panelRect.Height / 2 - 34 - context.Height / 2;
        panelRect.Children.Add(context);
        for (int i = 0; i < icons.Length; i++)
        {
            var place = new Vector2((i - (icons.Length - 1) / 2f) * Cell, 96 - panelRect.Height / 2);
            panelRect.Children.Add(new Sprite(icons[i]) { Position = place }.FitInto(112));
            panelRect.Children.Add(new LightText(38) { Text = $"×{tipParams.doubleTimes}", Position = place + new Vector2(34, -40) });
        }
    }

    /// <summary>The icons of the events whose tokens count more.</summary>
    public static IEnumerable<string> RunningEvents()
    {
        if (OneToOneEvent.Instance.IsEventOnGoing())
            yield return "events/event_duel";
        if (CollectEvent.Instance.ActiveCheck())
            yield return "events/event_collect";
        if (BattlePassEvent.Instance.ActiveCheck())
            yield return "events/event_pass";
        if (TrophyHuntDataMgr.Instance.activityState is not (ETrophyHuntState.Locked or ETrophyHuntState.TimeError))
            yield return "events/event_cup";
        if (ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.InActivity)
            yield return "events/event_champions";
    }
}
