namespace Gemvault.Events;

/// <summary>The swinging medal of the race's first three places; any other place hides it.</summary>
public sealed class KartRaceMedal() : Puppet("race/medal")
{
    public void SetRankTag(int rank)
    {
        IsActive = rank <= KartRaceDataMgr.PaidPlaces;
        if (IsActive)
            Play($"ani_{rank}_1", loop: true);
    }
}
