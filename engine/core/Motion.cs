namespace AshenBloom.Engine;

/// <summary>Ways from 0 to 1.</summary>
public static class Motion
{
    /// <summary>A little too far, and back; the larger the swing, the farther.</summary>
    public static float Spring(float share, float swing)
    {
        float rest = share - 1;
        return 1 + rest * rest * ((swing + 1) * rest + swing);
    }
}
