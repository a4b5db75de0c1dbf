/*
 * Builds a static rules page in its constructor: three illustrated rules on a panel and a fourth
 * as a line of text below it. It reads no season data, so it looks the same in every state of the
 * pass.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The rules of the season pass.</summary>
public sealed class BattlePassDetailInfoPopup : PopupPage
{
    public BattlePassDetailInfoPopup()
    {
        Shade = RulesPanel.Shade;
        // Each array is the artwork of one rule, wrapped in a Node below; positions are offsets
        // within that node, and later entries follow earlier ones as children.
        Node[] keys = [BattlePassScenery.Captain(new(-25, -150), 0.92f), new Sprite("events/token_key") { Position = new(135, 80) }];
        Node[] chest = [new Sprite("pass/isle_free") { Y = -100 }, new ClosedChest(220, "chests/chest_wood") { Y = 40 }];
        Node[] gold = [BattlePassScenery.Ticket(new(-10, 50), 330), new ClosedChest(180, "chests/chest_gold") { Position = new(40, -80) }];
        Children.Add([
            new RulesPanel(
                Hue.Purple,
                "ui/panel_navy",
                new("BattlePassDetailInfoPopup_Rule_1", new Node { Children = { keys } }),
                new("BattlePassDetailInfoPopup_Rule_2", new Node { Children = { chest } }),
                new("BattlePassDetailInfoPopup_Rule_3", new Node { Children = { gold } })
            ),
            new LightText(34, "BattlePassDetailInfoPopup_Rule_4") { Position = FromTopLeft.OfScreen(540, 1706), MaxWidth = 1020 },
        ]);
    }
}
