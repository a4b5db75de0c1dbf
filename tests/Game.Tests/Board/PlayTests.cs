namespace Gemvault.Tests.Board;

public class PlayTests
{
    [Fact]
    public void Boards_of_chance_never_get_stuck()
    {
        for (ulong seed = 1; seed <= 25; seed++) new BoardPlayer(seed).Play(15);
    }
}
