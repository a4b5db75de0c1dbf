/*
 * Matches each call by name and argument types and answers it with kit messages. Leaderboard pages
 * come from MadeUpRanking and events from SeasonCalendar, both as JSON that SendJson delivers in
 * pieces. Only the uid is returned directly, through Get.
 */
using System.Text;

namespace Gemvault.Kit;

/// <summary>Answers for the remote-data service, with a made-up leaderboard and seasons from the calendar. Posts are not kept.</summary>
internal sealed class RemoteDataModule(DesktopKit kit) : IKitModule
{
    private const int PieceLength = 4096;

    public bool Run(string method, object[] args)
    {
        switch (method, args)
        {
            case ("init", [DesktopKit.Activity, string, string]):
            case ("setRemoteAppSecret", [string]):
                break;
            case ("postUserData", [string, string, string, string, string, SortedDictionary<string, string>]):
                kit.Send("OnPostUserData", true, 0);
                break;
            case ("getRankData", [int page, int pageSize, "ranking", bool isLocal]):
                SendJson("OnGetRankData", MadeUpRanking.Page(page, pageSize, isLocal));
                break;
            case ("getEventStatus", []):
                SendJson("OnGetEventStatus", SeasonCalendar.Running());
                break;
            default:
                return false;
        }
        return true;
    }

    public object? Get(string method, object[] args) => (method, args) is ("getUid", []) ? kit.State.uid : null;

    private void SendJson(string message, string json)
    {
        kit.Send(message, true, 0);
        // Base64 is plain ASCII, so a cut can't split a character. For example, 6000 bytes of JSON
        // become 8000 characters, sent as pieces of 4096 and 3904. The end marker must follow the
        // last piece.
        foreach (char[] piece in Convert.ToBase64String(Encoding.UTF8.GetBytes(json)).Chunk(PieceLength))
            kit.Send($"{message}Chunk", new string(piece));
        kit.Send($"{message}Chunk", GameSDKCallbackListener.EndMarker);
    }
}
