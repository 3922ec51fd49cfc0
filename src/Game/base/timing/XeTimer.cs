namespace Vandrix;

/// <summary>A clock of the game. Clocks form a tree; each runs at its own speed times that of those above it.</summary>
public interface XeTimer
{
    XeTimer? parent { get; set; }

    /// <summary>In seconds.</summary>
    float time { get; }
    float unscaledTime { get; }

    /// <summary>Of the last frame.</summary>
    float deltaTime { get; }
    float unscaledDeltaTime { get; }

    /// <summary>With all that stands above.</summary>
    float timeScale { get; set; }

    /// <summary>The clock's own factor.</summary>
    float localTimeScale { get; set; }

    void Update(float dt);
}
