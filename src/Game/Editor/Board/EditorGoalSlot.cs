/*
 * Shows one goal of the level either as an empty picture or as a panel with the target's picture
 * and a count field, and Show switches between the two. A click and a finished count edit both go
 * to the board's methods, so the slot decides nothing about the goals itself.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Pieces;
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>Shows one of the level's goals. A click gives it the selected piece.</summary>
public sealed class EditorGoalSlot : SimpleButton
{
    private readonly Sprite emptyGoalSprite = new Sprite("editor/goal_empty").FitInto(92);
    private readonly Sprite goalImage = new();
    private readonly Node content;

    public EditorGoalSlot(EditorBoardManager board, int pos)
    {
        Name = $"Goal {pos + 1}";
        SimpleZoomIn = false;
        clickEvent = () => board.ChangeLevelGoal(pos);
        CountInput = new NumberInput($"Count of goal {pos + 1}", 0) { EditEnded = board.ChangeGoalCount };
        content = new Node
        {
            Fill = Vector2.Zero,
            IsActive = false,
            Children = { Background(ButtonColor), goalImage.CenterAt(49, 44), CountInput.At(4, 86, 90, 46) },
        };
        Children.Add([emptyGoalSprite, content]);
    }

    public NumberInput CountInput { get; }

    /// <param name="collectId">0 for no goal.</param>
    public void Show(int collectId, int count)
    {
        emptyGoalSprite.IsActive = collectId == 0;
        content.IsActive = collectId != 0;
        // Written for an empty goal too, so that the hidden field does not keep the count of an
        // earlier goal.
        CountInput.Number = count;
        var targets = Configs.Get<PieceConfigSO>().allRegisteredPieces.Values.Select(kind => kind.pieceTargetReference);
        // If several kinds share a collectId, the last one enumerated supplies the picture;
        // without a match the picture is null.
        goalImage.Picture = targets.LastOrDefault(target => target.collectId == collectId)?.pieceDialogTargetSprite;
        goalImage.FitInto(70);
    }
}
