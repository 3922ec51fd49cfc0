namespace Engine;

/// <summary>What the game asks of the machine around it. The form without a window is <see cref="NoMachine"/>.</summary>
public interface IMachine
{
    string Clipboard { get; set; }

    /// <summary>The screen stays on although nobody touches it.</summary>
    bool KeepsAwake { get; set; }

    /// <summary>The mouse's arrow is shown.</summary>
    bool IsPointerShown { get => true; set { } }

    /// <summary>The graphics card's name; "" when nothing is drawn.</summary>
    string GraphicsName { get; }

    /// <summary>Who made it.</summary>
    string GraphicsVendor => "";

    /// <summary>The language that its user has chosen, such as "ja" or "zh-TW"; "" when it does not tell.</summary>
    string Language { get; }

    /// <summary>Typing begins: texts and compositions come as input.</summary>
    /// <param name="area">where the text stands, in pixels from the lower left corner: the list of candidates keeps clear of it</param>
    void StartTextInput(Rect area);
    void StopTextInput();

    /// <summary>The system shows a keyboard of its own to who has none at hand.</summary>
    bool HasScreenKeyboard => false;

    /// <summary>Hands a web address to the browser; false when it cannot.</summary>
    bool OpenAddress(string address);

    /// <summary>A gamepad is there that can shake.</summary>
    bool CanRumble => false;

    /// <summary>Shakes all gamepads that can.</summary>
    void Rumble(float seconds) { }
}
