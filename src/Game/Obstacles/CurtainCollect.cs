/*
 * Hangs a text node on the "count" part of a puppet, so that the number follows the part through
 * its clips. UpdateCount writes the number and either replays "collect" or, at the start, clears
 * what OnFinish and SetTextAlpha left on the text.
 */
namespace Gemvault.Obstacles;

/// <summary>The plaque of a <see cref="Curtain"/>: the gem that it wants, and how many.</summary>
public sealed class CurtainCollect : Puppet
{
    private const int FinishOrder = 61;

    private static readonly string[] pieceSprites = ["pieces/red", "pieces/yellow", "pieces/blue", "pieces/green", "pieces/purple"];

    private readonly CollectorCount countText = new() { FontSize = 44, MaxWidth = 84 };

    public CurtainCollect()
        : base("obstacles/curtain_collect") => Part("count").Children.Add(countText);

    public void SetColor(int colorIndex)
    {
        SetPartPicture("gem", pieceSprites[colorIndex]);
        countText.SetColor(colorIndex);
    }

    public void UpdateCount(int count, bool isInit)
    {
        countText.SetCount(count);
        // A clip that is still running is left to end, so counts in quick succession don't restart
        // "collect" or cut "finish" short.
        if (isInit)
            Reset();
        else if (HasEnded)
            Play("collect");
    }

    public void OnFinish()
    {
        countText.Layer = Engine.Layer.VFX;
        countText.Order = FinishOrder;
        Play("finish");
    }

    public void SetTextAlpha(float alpha) => countText.Alpha = alpha;

    private void Reset()
    {
        Stop();
        countText.Layer = null;
        countText.Order = null;
        SetTextAlpha(1);
    }
}
