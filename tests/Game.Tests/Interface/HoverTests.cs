/*
 * Moves the mouse over buttons, gems and a text field and reads Input.Hover, which is to name a
 * target only if a click would reach it. Plain controls are added straight to the stage's root,
 * while the gem tests enter a level first.
 */
using Gemvault.Board;
using Gemvault.Level;

namespace Gemvault.Interface.Tests;

public class HoverTests
{
    private readonly Driver game = new();

    private Input Input => game.Stage.Input;

    [Fact]
    public void A_button_lights_up_only_while_a_click_would_reach_it()
    {
        var button = new SimpleButton { Size = new(200, 100) };
        game.Stage.Root.Children.Add(button);
        PointAt(Vector2.Zero);
        Assert.Equal((button, 1), (Input.Hover.Target, button.HoverLight));

        // The hold ends before the check below, yet the target is still null: hover is worked out
        // anew only in a step, which follows after the check.
        using (ButtonBase.Hold())
            game.Seconds(0.3f);
        Assert.Equal((null, 0), (Input.Hover.Target, button.HoverLight));

        game.Step();
        Assert.Same(button, Input.Hover.Target);
        game.Stage.Root.Children.Add(new PopupPage());
        game.Step();
        Assert.Null(Input.Hover.Target);
    }

    [Fact]
    public void A_gem_lights_up_under_the_mouse_and_is_larger_while_it_is_held()
    {
        LevelPlayer.Enter(game).Wait();
        var gem = GameBoardManager.instance.slotGrid[3, 4].currentPiece!;
        var picture = gem.Children.OfType<Puppet>().Single();
        PointAt(gem.WorldPosition);
        Assert.Same(gem, Input.Hover.Target);

        Input.Send(new(InputKind.Down, gem.WorldPosition));
        game.Seconds(1);
        // The picture inside the gem grows, not the gem's own node, so the gem itself is not what
        // is measured.
        Assert.True(picture.Scale.X > 1.1f);

        Input.Send(new(InputKind.Up, gem.WorldPosition));
        game.Seconds(1);
        Assert.Equal(1, picture.Scale.X, 3);
    }

    [Fact]
    public void In_a_lesson_only_the_gem_to_be_moved_lights_up()
    {
        LevelPlayer.Enter(game, 1, withTutorial: true);
        game.Seconds(2);
        var slots = GameBoardManager.instance.slotGrid;
        var taught = slots[GuideManagerInGame.Instance.curGuideData!.guideMoves[0].fromPos].currentPiece!;
        PointAt(taught.WorldPosition);
        Assert.Same(taught, Input.Hover.Target);

        // Takes the first occupied slot as a gem outside the lesson, so the gem to be moved must
        // not be in that slot.
        PointAt(slots.First(slot => slot.currentPiece is not null).WorldPosition);
        Assert.Null(Input.Hover.Target);
    }

    [Fact]
    public void A_text_field_answers_the_mouse()
    {
        var field = new InputField();
        game.Stage.Root.Children.Add(field);
        PointAt(Vector2.Zero);
        Assert.Same(field, Input.Hover.Target);
    }

    private void PointAt(Vector2 position)
    {
        Input.SendMove(position);
        // Gives the light time to reach its full strength of 1.
        game.Seconds(0.3f);
    }
}
