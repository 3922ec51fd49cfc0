using minigame;

namespace Vandrix;

// The console's buttons. "Before" is the last fixed step.
public sealed partial class KyMiniGameBody
{
    private uint m_curPressBtn, m_prePressBtn;

    /// <summary>
    /// Those that the last fixed step saw, until the frame is over: games that read the buttons in each frame see a press as well.
    /// </summary>
    private uint? m_steppedBtn;

    /// <summary>What the fingers hold, and what they have touched since the last fixed step, which is when the games see it.</summary>
    private uint m_heldBtn, m_touchedBtn;

    public void OnPressButton(int id)
    {
        m_heldBtn |= 1u << id;
        m_touchedBtn |= 1u << id;
    }

    public void OnReleaseButton(int id) => m_heldBtn &= ~(1u << id);

    private void TakeButtons()
    {
        m_curPressBtn = m_heldBtn | m_touchedBtn;
        m_touchedBtn = 0;
    }

    private void TakeSnapshot()
    {
        m_prePressBtn = m_steppedBtn ?? m_prePressBtn;
        m_steppedBtn = null;
    }

    private void ForgetButtons()
    {
        m_curPressBtn = m_prePressBtn = m_heldBtn = m_touchedBtn = 0;
        m_steppedBtn = null;
    }

    public bool IsKeyPress(BTN_FLG flags) => IsKeyPress((uint)flags);
    public bool IsKeyRelease(BTN_FLG flags) => IsKeyRelease((uint)flags);
    public bool IsKeyOnTrig(BTN_FLG flags) => IsKeyOnTrig((uint)flags);
    public bool IsKeyOffTrig(BTN_FLG flags) => IsKeyOffTrig((uint)flags);
    public bool IsKeyTrig(BTN_FLG flags) => IsKeyTrig((uint)flags);

    /// <summary>All of them are held.</summary>
    public bool IsKeyPress(uint flags) => (m_curPressBtn & flags) == flags;

    /// <summary>None of them is held.</summary>
    public bool IsKeyRelease(uint flags) => (m_curPressBtn & flags) == 0;

    /// <summary>All are held now, and none was before.</summary>
    public bool IsKeyOnTrig(uint flags) => IsKeyPress(flags) && (m_prePressBtn & flags) == 0;

    /// <summary>None is held now, and all were before.</summary>
    public bool IsKeyOffTrig(uint flags) => IsKeyRelease(flags) && (m_prePressBtn & flags) == flags;

    public bool IsKeyTrig(uint flags) => IsKeyOnTrig(flags) || IsKeyOffTrig(flags);
}
