using System.Text.Json;

namespace AshenBloom.Game;

internal static class Service
{
    /// <summary>Runs beside the game what may fail in any way; the log tells of it, and the game goes on without it.</summary>
    public static async void Try(World world, Func<Task> operation)
    {
        try { await operation(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or InvalidDataException or JsonException or NotSupportedException or ArgumentException)
        {
            world.Log.Error($"An online service failed: {e.Message}");
        }
    }
}
