namespace Vandrix;

/// <summary>A developers' entry. Players never see one: it leaves the menu in the moment in which it starts.</summary>
public class KyConfigMenuDebugContent : KyConfigMenuContentBase
{
    protected override void _onStart()
    {
        base._onStart();
        Destroy(SceneObject);
    }
}
