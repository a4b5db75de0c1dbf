namespace Gemvault.Engine;

/// <summary>The few things that a game asks of the machine itself. This one remembers them and does nothing.</summary>
public class Device
{
    public List<string> OpenedAddresses { get; } = [];
    public bool HasQuit { get; private set; }

    public virtual bool HasNetwork => true;

    /// <summary>Codes of the languages that the player reads, the dearest first.</summary>
    public virtual IReadOnlyList<string> Languages => [];
    public virtual string Name => "check";
    public virtual string Model => "none";
    public virtual string System => "none";

    /// <summary>Opens a web or mail address in the machine's own program; any other kind of address is refused.</summary>
    public bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https" or "mailto"))
            return false;
        OpenedAddresses.Add(address);
        OpenAddress(uri);
        return true;
    }

    public void Quit()
    {
        HasQuit = true;
        QuitProgram();
    }

    protected virtual void OpenAddress(Uri address) { }

    protected virtual void QuitProgram() { }
}
