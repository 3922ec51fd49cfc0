namespace Vandrix;

/// <summary>Dresses the buttons below its object: the back key's leads back, the last of the others is the thing to do.</summary>
public sealed class DialogButtonLooks : Component
{
    public ButtonLook Plain = new(), Back = new(), Go = new();

    /// <param name="back">none, or the one that the back key presses</param>
    public void Dress(Button? back)
    {
        Button[] all = GetComponentsInChildren<Button>(includeInactive: true);
        Button? last = Array.FindLast(all, b => b != back);
        foreach (Button button in all) (button == last || all.Length == 1 ? Go : button == back ? Back : Plain).PutOn(button);
    }
}
