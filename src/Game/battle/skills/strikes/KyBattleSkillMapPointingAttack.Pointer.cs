namespace Vandrix;

// Who does not use fingers leads a pointer over the map by keys, stick or mouse, and chooses with the action's key.
public sealed partial class KyBattleSkillMapPointingAttack
{
    private const string PointerFxName = "fx_mc00_special_01_display_pointer";

    /// <summary>Heights of the picture in a second.</summary>
    private const float PointerSpeed = 0.55f;

    private SceneObject? m_pointerFx;
    private Vector2 m_pointer;

    private void MovePointer(Camera camera)
    {
        var screen = new Vector2(Application.Screen.Width, Application.Screen.Height);
        if (m_pointerFx == null)
        {
            if (Input.Device == InputDevice.Touch) return;
            m_pointer = screen / 2;
            m_pointerFx = Overlay(PointerFxName);
            m_shown.Add(m_pointerFx);
        }
        if (Input.PointerDelta != Vector2.Zero) m_pointer = Input.PointerPosition;
        m_pointer += Bindings.Stick * (PointerSpeed * screen.Y * Time.UnscaledDelta);
        m_pointer = Vector2.Clamp(m_pointer, Vector2.Zero, screen);
        if (m_pointerFx == null) return;

        (Vector3 origin, Vector3 direction) = camera.ScreenPointToRay(m_pointer);
        m_pointerFx.Transform.Position = origin + direction * MarkerDistance;
        m_pointerFx.SetActive(Input.Device != InputDevice.Touch);
    }

    /// <summary>Where on the screen the player chooses a place in this frame.</summary>
    private Vector2? ChosenSpot()
    {
        if (Input.TouchCount > 0 && Input.Touches[0].Phase == TouchPhase.Began) return Input.Touches[0].Position;
        bool isPressed = Bindings.WasPressed(Command.Dash) || Bindings.WasPressed(Command.Strike);
        return m_pointerFx != null && isPressed && !KeyControls.IsCovered ? m_pointer : null;
    }
}
