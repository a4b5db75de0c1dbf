namespace Gemvault.Foundation;

/// <summary>Runs one of several independent steps: an error is logged, and the caller goes on.</summary>
public static class Safely
{
    public static void Run(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Stage.Current.Log.Error(error);
        }
    }

    /// <summary>Awaits a step, and returns false if it failed.</summary>
    /// <param name="label">Stands before the error in the log.</param>
    public static async Flow<bool> Await(Func<Flow> step, string? label = null)
    {
        try
        {
            await step();
            return true;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Stage.Current.Log.Error(error, label);
            return false;
        }
    }
}
