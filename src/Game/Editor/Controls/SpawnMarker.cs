using Gemvault.Interface;

namespace Gemvault.Editor;

/// <summary>The badge with a spawn rule's number.</summary>
public sealed class SpawnMarker : Sprite
{
    private readonly SimpleNumDisplayer label = new() { Style = new(Color.Hex("#083a30")) };

    public SpawnMarker(int ruleID, float height = 48)
        : base("editor/spawn_marker")
    {
        FitInto(height);
        label.FontSize = height * 0.56f;
        label.MaxWidth = Width * 0.76f;
        label.Y = height * 0.07f;
        Children.Add(label);
        SetNum(ruleID);
    }

    public int num => label.num;

    public void SetNum(int ruleID) => label.SetNum(ruleID);

    /// <summary>Shows the X that stands for deleting, in place of a number.</summary>
    public void ShowDelete() => label.Text = "X";
}
