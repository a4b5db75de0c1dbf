/*
 * Handles the answers about user data, rank data and event status, as well as the login and the
 * remote configuration. User-data requests end with a single status message such as "False|404".
 * Rank data and event status each use two handlers: the status message raises an event only on
 * failure, while the chunk messages gather the content and raise the success event at the end
 * marker. The pieces of one answer must arrive in order with the marker last; the two answers may
 * interleave because each has its own builder.
 */
using System.Buffers.Text;
using System.Text;
using Gemvault.Player;

namespace Gemvault.Kit;

// The messages of the remote-data service. Its two long answers arrive as pieces of Base64, followed by an end marker.
public sealed partial class GameSDKCallbackListener
{
    /// <summary>
    /// Contains underscores, which standard Base64 doesn't use, so it can't be mistaken for a piece
    /// of an answer.
    /// </summary>
    internal const string EndMarker = "_SEND_END_";

    private readonly StringBuilder rankDataBuilder = new();
    private readonly StringBuilder eventStatusBuilder = new();

    private static void OnRemoteConfigLoaded(string text)
    {
        if (!Expect(Parse(text, out bool success), $"Invalid error code message: {text}"))
            return;
        // Goes straight to the log instead of through Trace, so it's written even when log mode is
        // off.
        Stage.Current.Log.Info($"OnRemoteConfigLoaded {success}");
        OnRemoteConfigLoadedEvent?.Invoke(success);
    }

    private static void OnGetUserData(string text)
    {
        if (ReadStatus(nameof(OnGetUserData), text, "OnGetUserData: Invalid getUserDataStatus format.") is not var (isSuccess, code))
            return;
        if (isSuccess)
            OnGetUserDataSuccessEvent?.Invoke();
        else
            OnGetUserDataFailEvent?.Invoke(code);
    }

    private static void OnPostUserData(string text)
    {
        if (ReadStatus(nameof(OnPostUserData), text, "OnPostUserData: Invalid postUserDataStatus format.") is not (true, _))
            return;
        // Set before the event, so that subscribers run with the uid already in place.
        UserDataManager.SetUId(RemoteDataSdk.GetUid());
        OnPostUserDataEvent?.Invoke();
    }

    private static void OnDeleteUserData(string text)
    {
        if (ReadStatus(nameof(OnDeleteUserData), text, "Invalid deleteUserDataStatus format.") is not var (isSuccess, code))
            return;
        if (isSuccess)
            OnDeleteUserDataSuccessEvent?.Invoke();
        else
            OnDeleteUserDataFailEvent?.Invoke(code);
    }

    private static void OnGetRankData(string text)
    {
        // Neither success nor a malformed status raises anything here; success is announced by
        // OnGetRankDataChunk once the data is complete.
        if (ReadStatus(nameof(OnGetRankData), text, "Invalid getRankDataStatus format.") is (false, var code))
            OnGetRankDataFailEvent?.Invoke(code);
    }

    private static void OnGetRankDataChunk(string piece)
    {
        const string completed = "-------OnGetRankDataChunk:  rankData Receive Completed.-------";
        if (Collect(Instance.rankDataBuilder, piece, completed, "rankDataStr is empty.") is { } json)
            OnGetRankDataSuccessEvent?.Invoke(json);
    }

    private static void OnGetEventStatus(string text)
    {
        if (ReadStatus(nameof(OnGetEventStatus), text, "Invalid eventStatus format.") is (false, var code))
            OnGetEventStatusFailEvent?.Invoke(code);
    }

    private static void OnGetEventStatusChunk(string piece)
    {
        const string completed = "-------OnGetEventStatusChunk:  eventData Receive Completed.-------";
        if (Collect(Instance.eventStatusBuilder, piece, completed, "eventStatusStr is empty.") is { } json)
            OnGetEventStatusSuccessEvent?.Invoke(json);
    }

    private static void OnLogined(string text)
    {
        if (text.Split('|') is not [var openId, var type, var error] || !Parse(type, out int loginType) || !Parse(error, out int code))
            return;
        Trace($"-------OnLogined: openId is {openId}, loginType is {loginType}, errorCode is {code}-------");
        OnLoginedEvent?.Invoke(openId, loginType, code);
    }

    /// <summary>Parses and logs the status of a request; null if the text has another shape.</summary>
    private static (bool IsSuccess, int Code)? ReadStatus(string message, string text, string warning)
    {
        if (!Expect(ParseStatus(text, out bool isSuccess, out int code), warning))
            return null;
        Trace($"-------{message}: isSuccess is {isSuccess}, errorCode is {code}-------");
        return (isSuccess, code);
    }

    /// <summary>Collects one piece. At the end marker it returns the whole answer, unless that is empty or doesn't decode.</summary>
    private static string? Collect(StringBuilder pieces, string piece, string completedLine, string emptyWarning)
    {
        if (piece != EndMarker)
        {
            // Pieces are joined before decoding because a cut may fall inside a group of four
            // characters: "aGVsb" and "G8=" together give "hello".
            pieces.Append(piece);
            return null;
        }
        Trace(completedLine);
        string base64 = pieces.ToString();
        // Emptied before the checks, so that a bad answer doesn't end up in front of the next one.
        pieces.Clear();
        // FromBase64String throws on malformed text; checking IsValid first turns that case into
        // null, without a warning.
        if (!Expect(base64.Length > 0, emptyWarning) || !Base64.IsValid(base64))
            return null;
        return Encoding.UTF8.GetString(Convert.FromBase64String(base64));
    }
}
