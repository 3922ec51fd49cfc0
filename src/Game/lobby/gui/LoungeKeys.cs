namespace Vandrix;

/// <summary>
/// Lets keyboard and gamepad use the lounge's interface, though they steer the hero: the menu, the chat and the motions by keys of
/// their own, and everything by the focus. One key gives the arrows to the interface, the key for back gives them to the hero again.
/// </summary>
public sealed class LoungeKeys : Component
{
    /// <summary>The keys of a battle's cards and of its hero button.</summary>
    private static readonly (Command Command, ELobbyMotion Motion)[] s_motions =
    [
        (Command.Card1, ELobbyMotion.FrontAttack00), (Command.Card2, ELobbyMotion.FrontAttack01),
        (Command.Card3, ELobbyMotion.AreaAttack), (Command.Card4, ELobbyMotion.LongAttack),
        (Command.Special, ELobbyMotion.Taunt),
    ];

    public FocusArea m_focusArea = null!;
    public Button m_menu = null!;
    public KyLobbyGuiTabMenu m_tabMenu = null!;
    public KyLobbyGuiMotionControl m_motions = null!;

    /// <summary>The arrows choose something here, and do not steer the hero.</summary>
    public bool HasArrows
    {
        get => m_focusArea.Enabled;
        private set => m_focusArea.Enabled = value;
    }

    /// <summary>No screen, window or dialog lies over the lounge.</summary>
    public bool IsUncovered => m_tabMenu.IsUncovered || KyLobbyGuiController.Instance.ChatInput.IsUncovered;

    public void LeaveArrowsToHero() => HasArrows = false;

    protected override void FrameStep()
    {
        if (Input.Device == InputDevice.Touch) HasArrows = false;
        if (!IsAnyPressed() || !IsUncovered) return;
        if (Bindings.WasPressed(Command.Menu)) m_menu.Click.Raise();
        else if (Bindings.WasPressed(Command.Interface)) HasArrows = !HasArrows;
        else if (HasArrows && Input.Device == InputDevice.Gamepad) return;      // its buttons for the chat move the focus, too
        else if (Bindings.WasPressed(Command.Chat))
        {
            m_tabMenu.OpenNextTab();
            HasArrows = true;
        }
        else
            foreach ((Command command, ELobbyMotion motion) in s_motions)
                if (Bindings.WasPressed(command)) m_motions.PlayMotion(motion);
    }

    private static bool IsAnyPressed()
    {
        if (Bindings.WasPressed(Command.Menu) || Bindings.WasPressed(Command.Interface) || Bindings.WasPressed(Command.Chat)) return true;
        foreach ((Command command, _) in s_motions)
            if (Bindings.WasPressed(command)) return true;
        return false;
    }
}
