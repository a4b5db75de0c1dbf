namespace Gemvault.Shop;

/// <summary>The helper dog on an offer's page, who cheers now and then. His position is between his feet.</summary>
public sealed class CheeringDog : Node, IStep
{
    private const float RoundSeconds = 6;

    private readonly Puppet dog = new("character/helper");
    private float untilCheer;

    /// <param name="hat">The name that his hat's picture ends with; null for none.</param>
    public CheeringDog(string? hat)
    {
        if (hat is not null)
            dog.Part("head").Children.Add(new Sprite($"helper/hat_{hat}") { Y = 142 });
        Children.Add(dog);
    }

    public void Step()
    {
        untilCheer -= Stage!.Clock.Delta;
        if (untilCheer > 0)
            return;
        untilCheer = RoundSeconds;
        dog.Play("hooray");
        dog.Queue("cheer");
        dog.Queue("cheer");
        dog.Queue("idle", loop: true);
    }
}
