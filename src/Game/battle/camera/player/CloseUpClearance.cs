/*
 * Hides the renderers of heroes who block the view while a hero's special attack is filmed on a
 * clip. Each frame it finds the shown hero through the rig's target, tests the others against the
 * line of sight, and adds the parts of those in between to the set given to the camera at
 * creation. A hero once left out stays so until the close-up ends, the shown hero changes or this
 * component is disabled.
 */
namespace Vandrix;

/// <summary>Leaves out of a hero skill's close-up whoever stands between the camera and the hero that it shows.</summary>
[StepOrder(KyCameraManager.Order + 3)]
public sealed class CloseUpClearance : Component
{
    /// <summary>A hero whose middle is farther from the line of sight hides nothing.</summary>
    public float Gap = 1.2f;

    private readonly HashSet<Renderer> _leftOut = [];
    private readonly HashSet<KyBattleHeroControl> _heroes = [];
    private readonly List<Renderer> _parts = [];
    private KyPlayerCameraBase _rig = null!;
    private Camera _camera = null!;
    private KyBattleHeroControl? _shown;

    protected override void CreationStep()
    {
        _rig = GetComponentInParent<KyPlayerCameraBase>()!;
        _camera = GetComponent<Camera>()!;
        _camera.LeftOut = _leftOut;
    }

    protected override void AfterFrameStep()
    {
        Transform? target = _rig.Target;
        KyBattleHeroControl? shown =
            target != null && _rig.IsOnClip ? target.GetComponentInParent<KyBattleHeroControl>() : null;
        bool isCloseUp = shown != null && shown.Hero.IsSpecialAttaking();
        if (!isCloseUp || shown != _shown) ShowAll();
        _shown = shown;
        if (!isCloseUp) return;

        Vector3 place = shown!.Transform.Position;
        foreach (KyBattleHeroControl hero in KyBattleController.GetAllPlayer())
        {
            // Add comes last, so that it notes just heroes who are in the way and their renderers
            // are collected once.
            if (hero == shown || !StandsBetween(hero.Transform.Position, place) || !_heroes.Add(hero)) continue;
            hero.GetComponentsInChildren(_parts);
            _leftOut.UnionWith(_parts);
        }
    }

    protected override void DisablingStep() => ShowAll();

    private void ShowAll()
    {
        _heroes.Clear();
        _leftOut.Clear();
    }

    private bool StandsBetween(Vector3 hero, Vector3 shown)
    {
        // Height is ignored. With the eye at (0, 0), the shown hero at (0, 10) and another at (1,
        // 4), share is 40 / 100 = 0.4 and the distance to (0, 4) is 1, below a Gap of 1.2, so the
        // other is left out.
        Vector3 eye = Transform.Position with { Y = 0 }, sight = shown with { Y = 0 } - eye, way = hero with { Y = 0 } - eye;
        float share = Vector3.Dot(way, sight) / sight.LengthSquared();
        return share is > 0 and < 1 && Vector3.Distance(way, sight * share) < Gap;
    }
}
