/*
 * Feeds message texts to the callback listener and watches which events it raises. A message is a
 * method name and a text whose fields are separated by a bar; a text that does not fit is dropped.
 * Long answers come in pieces that are collected until an end marker. The last test floods the
 * listener through the kit's outbox and then checks that the game still works.
 */
using System.Reflection;
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit.Tests;

/// <summary>How the texts of the kit's messages are read.</summary>
public class MessageTests
{
    private readonly Driver game = new();
    private readonly List<string> raised = [];

    /// <summary>
    /// A null expectation means that nothing is heard. 2147483648 is one more than an int can hold,
    /// so it is refused, whereas the size 5000000000 is read as a larger type. "True|0" is a valid
    /// success, but here just the failure event of that message is heard.
    /// </summary>
    [Theory]
    [InlineData("OnCMPFinished", " true | -7 ", "True -7")]
    [InlineData("OnCMPFinished", "True", null)]
    [InlineData("OnRewardAdLoadFailed", "3", "3")]
    [InlineData("OnRewardAdLoadFailed", "2147483648", null)]
    [InlineData("OnGetRankData", "True|0", null)]
    [InlineData("OnGetRankData", "False|404", "404")]
    [InlineData("OnHandleRestoreSuccess", "a&b|", "a&b ")]
    [InlineData("OnHandlePurchaseSuccess", "a|b|c", null)]
    [InlineData("OnAssetStatusUpdated", "p|4|0|5000000000|1|100", "p 4 0 5000000000 1 100")]
    [InlineData("OnAssetStatusUpdated", "p|4|0|1|1", null)]
    [InlineData("Start", "", null)]
    public void Only_a_text_of_the_right_shape_raises_its_event(string method, string text, string? expected)
    {
        OnCMPFinishedEvent += (canSet, code) => raised.Add($"{canSet} {code}");
        OnRewardAdLoadFailEvent += code => raised.Add($"{code}");
        OnGetRankDataFailEvent += code => raised.Add($"{code}");
        OnRestoreSuccessEvent += (ids, order) => raised.Add($"{ids} {order}");
        OnPurchaseSuccessEvent += (id, _) => raised.Add(id);
        OnAssetStatusUpdatedEvent += (name, status, code, total, loaded, percent) =>
            raised.Add($"{name} {status} {code} {total} {loaded} {percent}");
        Instance.Receive(method, text);
        // SingleOrDefault throws when there are several entries, so this also proves that no event
        // is raised twice.
        Assert.Equal(expected, raised.SingleOrDefault());
        Assert.Empty(game.Stage.Log.Lines);
    }

    [Fact]
    public void Pieces_are_joined_and_a_bad_answer_does_not_spoil_the_next()
    {
        Instance.logMode = true;
        Instance.Start();
        OnGetRankDataSuccessEvent += raised.Add;
        // The marker closes an answer. The first closes an empty one, which causes the single
        // warning, and the next joins two pieces. The lowercase marker counts as an ordinary piece
        // and spoils the third answer, which must be thrown away completely for the fourth to be
        // read.
        foreach (string piece in "_SEND_END_ W1 0= _SEND_END_ W10= _send_end_ _SEND_END_ eyJuI joiw6kifQ== _SEND_END_".Split(' '))
            Instance.Receive("OnGetRankDataChunk", piece);
        Assert.Equal(["[]", """{"n":"é"}"""], raised);
        Assert.Equal("rankDataStr is empty.", game.Stage.Log.Lines.Single(line => line.Level == LogLevel.Warning).Text);
    }

    [Fact]
    public void Ten_thousand_malformed_messages_break_nothing()
    {
        var kit = game.AttachKit();
        SampleHome.Open(game);
        // Reflection supplies the names, so a handler added to the listener as a non-public static
        // method is tested without a change here.
        string[] methods =
        [
            .. typeof(GameSDKCallbackListener).GetMethods(BindingFlags.NonPublic | BindingFlags.Static).Select(method => method.Name),
        ];
        // The fields mix wrong types, a number too large for a long, the end marker, a format
        // placeholder and half of a surrogate pair.
        string[] fields = ["", "True", "x", "-1", "1e9", "99999999999999999999", "_SEND_END_", "&&", "{0}", "\ud800", "=="];
        var random = new RandomSource(5);
        for (int i = 0; i < 10_000; i++)
            kit.Outbox.Enqueue(
                new(random.Pick(methods), string.Join('|', Enumerable.Range(0, random.Int(8)).Select(_ => random.Pick(fields))))
            );
        kit.Settle();

        // One proper video after the flood shows that no stray message left a callback or a state
        // that blocks or doubles the reward.
        GameSDK_Utils.ShowRewardAd_Safe(() => raised.Add("viewed"), null);
        kit.WatchVideo();
        Assert.Equal(["viewed"], raised);
        Assert.False(GameSDKConfig.Instance.HasRestoreItem());
        Assert.Empty(game.Errors);
    }
}
