using Gemvault.Kit;

namespace Gemvault.Testing;

/// <summary>The <see cref="DesktopKit"/> in a test: it records the calls, presses the cards, and misbehaves on request.</summary>
public sealed class TestKit(Driver driver) : IDeviceKit
{
    private readonly DesktopKit kit = new();

    /// <summary>Every call so far, named like "AdSdk.init".</summary>
    public List<(string Name, object[] Args)> Calls { get; } = [];

    /// <summary>Results by method name, given in place of the stand-in's. With null, a request is accepted and never answered.</summary>
    public Dictionary<string, object?> Answers { get; } = [];

    /// <summary>Picks the calls that throw, by names like "AdSdk.init".</summary>
    public Predicate<string> Fails { get; set; } = _ => false;

    public Queue<KitMessage> Outbox => kit.Outbox;
    public bool IsInFront => kit.IsInFront;

    /// <summary>Makes videos available in a test that never reaches home.</summary>
    public void LoadAds()
    {
        AdSdk.InitAds(null);
        Settle();
    }

    /// <summary>Waits for the store's card and buys.</summary>
    public void Buy() => Press("Kit_Buy_Button");

    /// <summary>Waits for the store's or the video's card and cancels it.</summary>
    public void Cancel() => Press("Kit_Cancel_Button");

    public void Consent(bool accepts) => Press(accepts ? "Kit_Accept_Button" : "Kit_Decline_Button");

    /// <summary>Waits for the video's card and lets it run out.</summary>
    public void WatchVideo()
    {
        driver.Until(() => driver.Find<VideoCard>() is not null, 5);
        Settle();
    }

    /// <summary>Sends a message to the game and steps until it is delivered.</summary>
    public void Send(string method, string text = "")
    {
        Outbox.Enqueue(new(method, text));
        driver.Until(() => Outbox.Count == 0);
    }

    /// <summary>Steps until every answer is delivered and no card is up.</summary>
    public void Settle() => driver.Until(() => Outbox.Count == 0 && !IsInFront);

    public object GetStatic(string className, string field) => kit.GetStatic(className, field);

    public object? Call(string className, string method, object[] args, Type resultKind)
    {
        string name = $"{className.Split('.')[^1]}.{method}";
        Calls.Add((name, args));
        if (Fails(name))
            throw new KitException($"{name} failed.");
        return Answers.TryGetValue(method, out object? answer) ? answer : kit.Call(className, method, args, resultKind);
    }

    public object New(string className, object[] args) => kit.New(className, args);

    public object? CallOn(object target, string method, object[] args, Type resultKind) => kit.CallOn(target, method, args, resultKind);

    private void Press(string button)
    {
        driver.WaitFor(button, 5);
        // Sooner, it could count as the second half of a double click.
        driver.Seconds(0.5f);
        driver.Tap(button);
        Settle();
    }
}
