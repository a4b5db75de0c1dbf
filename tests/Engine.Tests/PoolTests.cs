namespace Gemvault.Engine.Tests;

public class PoolTests
{
    [Fact]
    public void A_pool_uses_its_things_again_and_refuses_one_that_it_already_has()
    {
        var said = new List<string>();
        int made = 0;
        var pool = new Pool<string>(
            () => $"{++made}",
            item => said.Add($"take {item}"),
            item => said.Add($"return {item}"),
            item => said.Add($"discard {item}"),
            1
        );
        var (one, two) = (pool.Take(), pool.Take());
        pool.Return(one);
        Assert.Throws<InvalidOperationException>(() => pool.Return(one));
        pool.Return(two);
        Assert.Same(one, pool.Take());
        Assert.Equal(["take 1", "take 2", "return 1", "return 2", "discard 2", "take 1"], said);
    }
}
