using System.Text.Json;

namespace AshenBloom.Game;

internal static class Service
{
    /// <summary>Runs beside the game what may fail in any way; the log tells of it, and the game goes on without it.</summary>
    /// <param name="failed">Tells the player, where he waits for it.</param>
    public static async void Try(World world, Func<Task> operation, Action? failed = null)
    {
        try { await operation(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or InvalidDataException or JsonException or NotSupportedException or ArgumentException)
        {
            world.Log.Error($"An online service failed: {e.Message}");
            failed?.Invoke();
        }
    }
}
