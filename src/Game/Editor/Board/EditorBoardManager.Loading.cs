using System.Text.Json;
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Editor;

// Reading a level file onto the board.
public sealed partial class EditorBoardManager
{
    /// <summary>The entry of <see cref="levelType"/> that stands for <see cref="GameLevel.Reward"/>.</summary>
    private const int RewardEntry = 3;

    /// <summary>The record that was loaded last. Saving keeps those of its members that the editor does not show.</summary>
    private GameLevel currentLevel = new() { levelName = null };

    /// <summary>Loads the level from the data folder, or else the game's own. A file that can't be used changes nothing.</summary>
    public void LoadLevelFromFile(int level)
    {
        string name = FileNameOf(level);
        var platform = Stage.Current.Platform;
        try
        {
            bool isSaved = platform.Data.Exists(name);
            Stage.Current.Log.Info(isSaved ? "LoadFromPersistentDataPath" : "TryLoadFromResourcesPath");
            if ((isSaved ? platform.Data.Read(name) : platform.Assets.ReadText($"levels/{name}")) is not { } text)
            {
                Stage.Current.Log.Info("LoadFailed");
                EditorMessage.Fail($"Nothing was loaded: there is no {name}.");
                return;
            }
            if (!MayLeave("Press Load"))
                return;
            LoadBoard(Json.Read<GameLevel>(text));
            MarkAsSaved();
            // What could not be written was read from memory, and is lost with it.
            if (platform.Data.ErrorOf(name) is not null)
                savedText = "";
            EditorMessage.Confirm($"Loaded {name} from {(isSaved ? "the data folder" : "the game's levels")}.");
        }
        catch (Exception problem) when (LevelValidator.IsRefusal(problem) || problem is JsonException || IsFileError(problem))
        {
            Stage.Current.Log.Warning($"{name}: {problem.Message}");
            EditorMessage.Fail($"{name} was not loaded. {(problem is JsonException ? "It is no level file: " : "")}{problem.Message}");
        }
    }

    /// <summary>Replaces the board. Throws, before anything has changed, if the record can't be shown.</summary>
    public void LoadBoard(GameLevel record)
    {
        Stage.Current.Log.Info("Load");
        LevelValidator.Require(record is { xMax: <= MaxColumns, yMax: <= MaxRows }, $"the board is larger than {MaxColumns} by {MaxRows}");
        var layout = LevelValidator.EnsureWellFormed(record, Configs.Get<PieceConfigSO>());
        currentLevel = record;
        // The new level may not have the selected rule.
        if (levelEditorManager.currentSpawnRuleID is not null)
            LevelEditorManager.ExitCurrentMode();
        ClearBoard();
        LoadSettings(record);
        ReSize(record.xMax, record.yMax);
        foreach (var slot in Slots)
        {
            slot.SetActive(layout.IsActive(slot.GridPosition));
            UpdateSlot(slot);
        }
        UpdateFrame();
        LoadPieces(layout);
        spawnRuleManager.LoadInfo(record);
        foreach (int[] row in record.spawnerRuleAllocation ?? [])
            if (LevelValidator.CellOf(row) is var cell && PositionOnBoard(cell) && !ruleDisplayerBoard.ContainsKey(cell))
                AddSpawnMarker(cell, row[2]);
    }

    private static string FileNameOf(int level) => $"u_level{level}.json";

    private static bool IsFileError(Exception error) => error is IOException or UnauthorizedAccessException;

    private void LoadSettings(GameLevel record)
    {
        stepInput.Number = record.steps;
        levelType.Value = record.levelType == GameLevel.Reward ? RewardEntry : record.levelType;
        boardXInput.Number = record.xMax;
        boardYInput.Number = record.yMax;
        for (int pos = 0; pos < GoalCount; pos++)
            levelGoal[pos] = record.targetInfo?.ElementAtOrDefault(pos) is { } row ? (row[0], row[1]) : default;
        UpdateGoalDisplay();
    }

    private void LoadPieces(LevelLayout layout)
    {
        foreach (var stated in layout.Pieces)
        {
            var settings = new PieceSettings(stated.Kind.pieceId, stated.Hits, [.. stated.Colors.Select(number => number - 1)]);
            Place(settings, stated.Cell, stated.Cell + settings.Reach);
        }
        foreach (int[] row in layout.Level.pieceLinkInfo ?? [])
            PieceOfRow(row).SetLinkInfo(row, slotGrid);
        Cup_127.UpdateAll();
        IceWall.UpdateAll();
        IceWall.GenerateCracks();
        foreach (int[] row in layout.Level.pieceOrderInfo ?? [])
            AddPieceOrder(PieceOfRow(row));

        Piece PieceOfRow(int[] row) => PieceIn(slotGrid[row[0], row[1]], (PieceLayer)row[2])!;
    }
}
