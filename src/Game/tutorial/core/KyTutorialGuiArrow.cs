namespace Vandrix;

/// <summary>An arrow that points at a place of the interface or of the world. It is hidden until it has one.</summary>
public sealed class KyTutorialGuiArrow : YbComponent
{
    public RectTransform m_rtfArrow = null!, m_parentRectTransform = null!;
    public Camera m_cameraMain = null!;

    public void SetPositionGui(Vector3 aPos, Vector3 aLocalRotationEuler)
    {
        m_rtfArrow.Position = aPos;
        Show(aLocalRotationEuler);
    }

    public void SetPosition3D(Vector3 aWorldPosition, Vector3 aLocalRotationEuler)
    {
        Vector2 onScreen = ScreenPoint.FromWorld(aWorldPosition, m_cameraMain);
        m_rtfArrow.LocalPosition = new Vector3(ScreenPoint.ToLocal(m_parentRectTransform, onScreen, null), 0);
        Show(aLocalRotationEuler);
    }

    protected override void _onAwake() => SceneObject.SetActive(false);

    private void Show(Vector3 turn)
    {
        m_rtfArrow.LocalEulerAngles = turn;
        SceneObject.SetActive(true);
    }
}
