namespace Main.Common;

/// <summary>The four ways in which a screen comes and goes.</summary>
public enum FadeType
{
    /// <summary>The player goes on to it.</summary>
    FOWARD_IN,

    /// <summary>The player goes on from it.</summary>
    FOWARD_OUT,

    /// <summary>The player comes back to it.</summary>
    BACKWARD_IN,

    /// <summary>The player goes back from it.</summary>
    BACKWARD_OUT,
}
