namespace Gemvault.Engine;

/// <summary>Services of the operating system. This base class only records the calls, for tests.</summary>
public class Device
{
    public List<string> OpenedUrls { get; } = [];
    public bool HasQuit { get; private set; }

    /// <summary>The message for the player if the game had to stop.</summary>
    public string? Failure { get; private set; }

    /// <summary>A size in pixels that the window should take. The window clears it when it has done so.</summary>
    public (int Width, int Height)? RequestedWindowSize { get; set; }

    public virtual bool HasNetwork => true;

    /// <summary>The codes of the player's languages, the preferred one first.</summary>
    public virtual IReadOnlyList<string> Languages => [];
    public virtual string Name => "test";
    public virtual string Model => "none";
    public virtual string System => "none";

    /// <summary>Opens an http, https or mailto URL in the default program; returns false for any other.</summary>
    public bool OpenUrl(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https" or "mailto"))
            return false;
        OpenedUrls.Add(address);
        LaunchUrl(uri);
        return true;
    }

    public void Quit()
    {
        HasQuit = true;
        QuitProgram();
    }

    /// <summary>Ends the program because it can't go on. The player is told the first reason given.</summary>
    public void Abort(string reason)
    {
        Failure ??= reason;
        Quit();
    }

    /// <summary>Starts to download a text. This base class has no connection.</summary>
    public virtual Download StartDownload(string address)
    {
        var download = new Download();
        download.Fail("There is no connection.");
        return download;
    }

    protected virtual void LaunchUrl(Uri address) { }

    protected virtual void QuitProgram() { }
}
