using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Board;

// What the board does in each frame, in this order.
public partial class GameBoardManager
{
    private const float RestBeforeSearch = 0.5f;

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
                isStill &= PayOut();
                break;
            case LevelProgress.Playing:
                isStill &= Play();
                if (isStill)
                    Rest();
                else
                    BeBusy();
                // The rest may have ended in a shuffle.
                isStill &= !shuffling;
                break;
        }
        InactivityTicks = isStill ? InactivityTicks + 1 : 0;
        GameBoardInactivity = isStill && (GameBoardInactivity || InactivityTicks > 2);
        CheckAudioPlay();
    }

    /// <summary>A frame of play; true when nothing happened in it.</summary>
    private bool Play()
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
        bool holdsCells = NewEmptyPositions.Count > 0;
        if (moveUpdateFlag)
            DoDropCheck();
        DoSideDropCheck();
        isStill &= MoveAndStop() && !holdsCells;
        DoPreMatchCheck();
        isStill &= MatchAndExecute(false);
        DropFinishedCollectors();
        return isStill && boardActiveLock <= 0 && !shuffling && SwappingPositions.Count == 0 && NewPiecesToCheckMatch.Count == 0;
    }

    /// <summary>A frame in which the leftover moves are paid out.</summary>
    private bool PayOut()
    {
        bool isStill = true;
        (InactivityDuration, HintCoolDown, gameBoardHintEntity.HintOn) = (0, 0, false);
        if (ActivatedActions.Count > 0)
        {
            DoTickActions();
            isStill = false;
        }
        UpdateAllowedBasicPieceIds();
        bool holdsCells = NewEmptyPositions.Count > 0;
        DoFullDropCheck();
        isStill &= MoveAndStop() && !holdsCells;
        return isStill & MatchAndExecute(true);
    }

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
        for (int i = CollectList.Count - 1; i >= 0; i--)
        {
            if (!CollectList[i].CollectFinishCheck())
                continue;
            foreach (int color in CollectList[i].pieceColorsList)
                CollectIDList[color]--;
            CollectList.RemoveAt(i);
        }
    }

    private void BeBusy()
    {
        (InactivityTicks, GameBoardInactivity) = (0, false);
        StopWaiting();
    }

    private void StopWaiting()
    {
        (InactivityDuration, HintCoolDown) = (0, 0);
        PossibleSwaps.Clear();
        gameBoardHintEntity.ShutDownHint();
    }

    /// <summary>The longer the board rests, the more it does for the player: it looks for moves, shuffles when there is none, and gives hints.</summary>
    private void Rest()
    {
        if (!GameBoardInactivity)
        {
            if (++InactivityTicks <= 2)
            {
                StopWaiting();
                return;
            }
            GameBoardInactivity = true;
            GameManager.OnBoardStill();
        }
        float delta = Stage.Current.Clock.Delta;
        InactivityDuration += delta;
        if (InactivityDuration < RestBeforeSearch)
            return;
        if (PossibleSwaps.Count == 0)
            FindAllPossibleMatch();
        if (PossibleSwaps.Count == 0)
        {
            InactivityDuration = 0;
            HandleAutoShuffle();
        }
        var hint = gameBoardHintEntity;
        if (!hint.HintOn || InactivityDuration < hint.InactivityBeforeHint)
            return;
        if (GuideManagerInGame.IsGuiding)
            HintCoolDown = hint.InactivityBeforeHint;
        if (PossibleSwaps.Count > 0 && HintCoolDown <= 0)
            DoHint();
        if (!hint.IsHinting)
            HintCoolDown = Math.Max(0, HintCoolDown - delta);
    }

    /// <summary>Running rainbows keep their colour for themselves.</summary>
    public void UpdateAllowedBasicPieceIds()
    {
        AllowedBasicPieceIds.Clear();
        foreach (int id in Constants.BasicPieceIds)
            if (!RainbowSelectBasicPieceIds.Contains(id))
                AllowedBasicPieceIds.Add(id);
    }

    /// <summary>Asks for the sound of a plain match in this frame; another sound may take its place.</summary>
    public void OnSimpleMatch() => simpleMatchFlag = true;

    public void OverrideSimpleMatch() => simpleMatchOverride = true;

    private void ResetAudioFlag() => simpleMatchFlag = simpleMatchOverride = powerupSpawnFlag = rainbowSpawnFlag = false;

    /// <summary>Lets the melody of a cascade begin anew.</summary>
    private void ResetAudioFlagStage() => simpleMatchAudioStage = powerupAudioStage = diagFallAudioStage = 0;

    /// <summary>The most important sound of the frame; the steps of a cascade climb a scale of five notes.</summary>
    private void CheckAudioPlay()
    {
        if (rainbowSpawnFlag)
            AudioManager.PlayAudio("g_RAINBOW_create");
        else if (powerupSpawnFlag)
            PlayNext("g_powerUp_create", ref powerupAudioStage);
        else if (simpleMatchFlag && !simpleMatchOverride)
            PlayNext("g_block_match", ref simpleMatchAudioStage);
    }

    private static void PlayNext(string family, ref int stage)
    {
        AudioManager.PlayAudio($"{family}{stage + 1}");
        stage = (stage + 1) % 5;
    }
}
