/*
 * Keeps the number beside its text, so callers can read back what was set.
 */
namespace Gemvault.Interface;

/// <summary>Shows one whole number.</summary>
public class SimpleNumDisplayer : Label
{
    public int num { get; private set; }

    public void SetNum(int value)
    {
        num = value;
        Text = $"{value}";
    }
}
