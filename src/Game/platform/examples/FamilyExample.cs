namespace Vandrix;

/// <summary>Tries out one side of the platform. It waits until <see cref="ORVExample"/> switches to it, and leads back there.</summary>
public abstract class FamilyExample : ExampleScreen
{
    protected abstract void DrawFamily();

    protected sealed override void DrawControls()
    {
        if (ORVGUI.Button("Back to main")) BackToMain();
        Panels.Space(10);
        DrawFamily();
    }

    protected override void CreationStep() => Enabled = false;

    protected override void FrameStep()
    {
        if (Input.WasPressed(Key.Escape)) BackToMain();
    }

    private void BackToMain()
    {
        GetComponent<ORVExample>()!.Enabled = true;
        Enabled = false;
    }
}
