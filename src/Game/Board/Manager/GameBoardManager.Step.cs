/*
 * Advances the board by one frame through Step, which runs either the play phases or the payout
 * phases, depending on the level's progress. The phases hand work on through shared queues: pieces
 * fall and stop, then matches are checked, then executed. Each phase reports whether it was still,
 * and Step combines the answers into InactivityTicks and GameBoardInactivity. During play a still
 * frame goes on to StepIdle, which searches for moves, shuffles or hints, while a busy one resets
 * the idle state. Sound flags are cleared before the phases and read after them, so a frame plays
 * at most one of these sounds.
 */
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Board;

// What the board does in each frame, in this order.
public partial class GameBoardManager
{
    private const float IdleSecondsBeforeSearch = 0.5f;
    /// <summary>
    /// In a still frame of play both StepIdle and Step add a tick, so from 0 the count reaches 2
    /// after the first frame and 3 in the second, which turns the board idle. The payout gets only
    /// Step's tick and needs three still frames.
    /// </summary>
    private const int TicksBeforeIdle = 2;
    private const int NotesPerSequence = 5;

    public void Step()
    {
        if (!boardInitialized)
            return;
        OpenHeldCells();
        var game = GameManager.instance;
        bool isStill = GameManager.CurrentProp == UsingProp.None && game.AssigningPowerupTasks.Count == 0;
        ResetAudioFlag();
        VibrateFinishCheck();
        switch (GameManager.LevelProgress)
        {
            case LevelProgress.Rewarding:
                isStill &= StepPayout();
                break;
            case LevelProgress.Playing:
                // The &= operator does not short-circuit, so the phases run even when a prop or a
                // pending powerup has already made the frame busy.
                isStill &= StepPlaying();
                if (isStill)
                    StepIdle();
                else
                    MarkBusy();
                // Idling may have started a shuffle.
                isStill &= !shuffling;
                break;
        }
        InactivityTicks = isStill ? InactivityTicks + 1 : 0;
        GameBoardInactivity = isStill && (GameBoardInactivity || InactivityTicks > TicksBeforeIdle);
        CheckAudioPlay();
    }

    /// <summary>Runs one frame of play; returns true when nothing happened.</summary>
    private bool StepPlaying()
    {
        bool isStill = true;
        if (ActivatedActions.Count > 0)
        {
            DoTickActions();
            isStill = false;
        }
        DoTickTinketActions();
        isStill &= !HandleInput();
        UpdateAllowedBasicPieceIds();
        // Read before the drop checks, so a frame that reaches them with locked cells counts as
        // busy even if the cells are released during it.
        bool holdsCells = NewEmptyPositions.Count > 0;
        if (moveUpdateFlag)
            DoDropCheck();
        DoSideDropCheck();
        isStill &= MoveAndStop();
        isStill &= !holdsCells;
        DoPreMatchCheck();
        isStill &= MatchAndExecute(false);
        DropFinishedCollectors();
        return isStill && boardActiveLock <= 0 && !shuffling && SwappingPositions.Count == 0 && NewPiecesToCheckMatch.Count == 0;
    }

    /// <summary>Runs one frame of the payout of leftover moves; returns true when nothing happened.</summary>
    private bool StepPayout()
    {
        bool isStill = true;
        InactivityDuration = 0;
        HintCoolDown = 0;
        gameBoardHintEntity.HintOn = false;
        if (ActivatedActions.Count > 0)
        {
            DoTickActions();
            isStill = false;
        }
        UpdateAllowedBasicPieceIds();
        bool holdsCells = NewEmptyPositions.Count > 0;
        DoFullDropCheck();
        isStill &= MoveAndStop();
        isStill &= !holdsCells;
        isStill &= MatchAndExecute(true);
        return isStill && boardActiveLock <= 0;
    }

    /// <summary>
    /// Moves the pieces, then stops those that arrived. An arrival makes the frame busy even if the
    /// movement itself reported rest.
    /// </summary>
    private bool MoveAndStop()
    {
        bool isAtRest = DoMoveAllPieces();
        if (CompleteMovePieces.Count == 0)
            return isAtRest;
        DoStopPieces();
        return false;
    }

    private bool MatchAndExecute(bool isReward)
    {
        bool isStill = true;
        if (PositionsToCheckMatch.Count > 0)
        {
            DoMatchCheck();
            isStill = false;
        }
        // Tested after the match check, so matches which that check queues are executed in the
        // same frame.
        if (MatchesToExecute.Count > 0)
        {
            DoExecuteMatches(isReward);
            isStill = false;
        }
        isStill &= MatchesAndDamage.Count == 0;
        if (NewTickingPositions.Count == 0)
            return isStill;
        TickingPositions.AddRange(NewTickingPositions);
        NewTickingPositions.Clear();
        return false;
    }

    private void DropFinishedCollectors()
    {
        // Runs backwards because RemoveAt shifts the later entries down; those have already been
        // visited, so none is skipped.
        for (int i = CollectList.Count - 1; i >= 0; i--)
        {
            if (!CollectList[i].CollectFinishCheck())
                continue;
            // Withdraws the collector's share from the count per colour; a colour needed by two
            // collectors drops from 2 to 1.
            foreach (int color in CollectList[i].pieceColorsList)
                CollectIDList[color]--;
            CollectList.RemoveAt(i);
        }
    }

    private void MarkBusy()
    {
        InactivityTicks = 0;
        GameBoardInactivity = false;
        ResetIdleTimers();
    }

    private void ResetIdleTimers()
    {
        InactivityDuration = 0;
        HintCoolDown = 0;
        // Moves found earlier may no longer exist once the board has changed, so the next idle
        // period must search again.
        PossibleSwaps.Clear();
        gameBoardHintEntity.ShutDownHint();
    }

    /// <summary>Runs one idle frame. As idle time grows it searches for moves, shuffles if there is none, and shows hints.</summary>
    private void StepIdle()
    {
        if (!GameBoardInactivity)
        {
            InactivityTicks++;
            if (InactivityTicks <= TicksBeforeIdle)
            {
                ResetIdleTimers();
                return;
            }
            GameBoardInactivity = true;
            GameManager.OnBoardStill();
        }
        float delta = Stage.Current.Clock.Delta;
        InactivityDuration += delta;
        if (InactivityDuration < IdleSecondsBeforeSearch)
            return;
        if (PossibleSwaps.Count == 0)
            FindAllPossibleMatch();
        if (PossibleSwaps.Count == 0)
        {
            // Makes the next search wait another half second instead of running in the next frame.
            InactivityDuration = 0;
            HandleAutoShuffle();
        }
        var hint = gameBoardHintEntity;
        if (!hint.HintOn || InactivityDuration < hint.InactivityBeforeHint)
            return;
        // Refilling the cooldown in each guided frame holds hints back, and after the guide a full
        // delay has to run down first.
        if (GuideManagerInGame.IsGuiding)
            HintCoolDown = hint.InactivityBeforeHint;
        if (PossibleSwaps.Count > 0 && HintCoolDown <= 0)
            DoHint();
        if (!hint.IsHinting)
            HintCoolDown = Math.Max(0, HintCoolDown - delta);
    }

    /// <summary>Allows all colours except those reserved by active rainbows.</summary>
    public void UpdateAllowedBasicPieceIds()
    {
        AllowedBasicPieceIds.Clear();
        foreach (int id in Constants.BasicPieceIds)
            if (!RainbowSelectBasicPieceIds.Contains(id))
                AllowedBasicPieceIds.Add(id);
    }

    /// <summary>Requests the match sound for this frame. A sound of higher priority replaces it.</summary>
    public void OnSimpleMatch() => simpleMatchFlag = true;

    /// <summary>
    /// May be called before or after OnSimpleMatch within the frame, since both flags are read only
    /// at its end.
    /// </summary>
    public void OverrideSimpleMatch() => simpleMatchOverride = true;

    private void ResetAudioFlag()
    {
        simpleMatchFlag = false;
        simpleMatchOverride = false;
        powerupSpawnFlag = false;
        rainbowSpawnFlag = false;
    }

    /// <summary>Restarts the rising note sequences of a cascade.</summary>
    private void ResetAudioFlagStage()
    {
        simpleMatchAudioStage = 0;
        powerupAudioStage = 0;
        diagFallAudioStage = 0;
    }

    /// <summary>Plays the frame's highest-priority sound. Successive steps of a cascade play rising notes.</summary>
    private void CheckAudioPlay()
    {
        if (rainbowSpawnFlag)
            AudioManager.PlayAudio("g_RAINBOW_create");
        else if (powerupSpawnFlag)
            PlayNext("g_powerUp_create", ref powerupAudioStage);
        else if (simpleMatchFlag && !simpleMatchOverride)
            PlayNext("g_block_match", ref simpleMatchAudioStage);
    }

    /// <summary>
    /// Stages 0 to 4 play notes 1 to 5. At stage 4 the fifth note plays and the stage wraps to 0,
    /// so a longer cascade starts again at note 1.
    /// </summary>
    private static void PlayNext(string family, ref int stage)
    {
        AudioManager.PlayAudio($"{family}{stage + 1}");
        stage = (stage + 1) % NotesPerSequence;
    }
}
