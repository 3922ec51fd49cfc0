namespace Boot;

/// <summary>Marks the button on its object as the one that is picked now. Keyboard and gamepad begin there.</summary>
[Requires(typeof(Button))]
public sealed class ChosenLook : Component
{
    public SceneObject[] m_marks = [];

    public void Show(bool isChosen)
    {
        GetComponent<Button>()!.TakesFocusFirst = isChosen;
        foreach (SceneObject mark in m_marks) mark.SetActive(isChosen);
    }
}
