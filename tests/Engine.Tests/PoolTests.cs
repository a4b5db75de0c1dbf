/*
 * Checks a pool that keeps at most one idle instance, through the log its callbacks write.
 */
namespace Gemvault.Engine.Tests;

public class PoolTests
{
    [Fact]
    public void A_pool_reuses_its_instances_and_refuses_one_that_it_already_has()
    {
        var log = new List<string>();
        int made = 0;
        // The interpolated text makes a new string each time, so instances can be told apart. The
        // second return finds the pool full: it is logged, then discarded.
        var pool = new Pool<string>(
            () => $"{++made}",
            item => log.Add($"take {item}"),
            item => log.Add($"return {item}"),
            item => log.Add($"discard {item}"),
            1
        );
        var (one, two) = (pool.Take(), pool.Take());
        pool.Return(one);
        Assert.Throws<InvalidOperationException>(() => pool.Return(one));
        pool.Return(two);
        Assert.Same(one, pool.Take());
        Assert.Equal(["take 1", "take 2", "return 1", "return 2", "discard 2", "take 1"], log);
    }
}
