/*
 * Builds a row of three chests with a check mark on each and three rule texts below, once in the
 * constructor. Each showing then compares the current win streak with the marks again, so the page
 * can be reused after the streak has changed.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Explains the chest of the win streak, and marks the step that the player has reached.</summary>
public sealed class WinStreakHintPopup : PopupPage
{
    private const float RuleSize = 37;

    private readonly Node[] flags = new Node[3];

    public WinStreakHintPopup()
    {
        var steps = new Row
        {
            Size = new(800, 300),
            Spacing = 24,
            Children = { new Sprite("ui/panel_inner") { Fill = Vector2.Zero } },
        };
        for (int i = 0; i < flags.Length; i++)
        {
            flags[i] = new Sprite("ui/check") { Position = new(76, -80) };
            // Index 0 stands for a streak of 1, hence the chest for i + 1.
            steps.Children.Add(new Node { Size = new(230, 250), Children = { WinStreakDisplayer.Chest(i + 1, 220), flags[i] } });
        }
        Children.Add(
            new PopupPanel("WinStreak_Banner")
            {
                Rows = { steps, Enumerable.Range(1, 3).Select(rule => new Heading($"WinStreakHint_Rule_{rule}", RuleSize)) },
            }
        );
    }

    public override void ShowMe()
    {
        base.ShowMe();
        // A streak of 2 marks the middle chest alone, and a streak of 0 marks none.
        for (int i = 0; i < flags.Length; i++)
            flags[i].IsActive = UserDataManager.WinStreak == i + 1;
    }
}
