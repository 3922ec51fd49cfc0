namespace Vandrix;

/// <summary>Shows how many points the player can still choose on the map: an icon for each.</summary>
public sealed class KyBattleSkillMapPointingAttackBullets : Component
{
    public List<SceneObject> bullets = [];

    public void SetDisplayAll(bool active)
    {
        foreach (SceneObject bullet in bullets) bullet.SetActive(active);
        SceneObject.SetActive(active);
    }

    public void SetDisplay(int idx, bool active)
    {
        if (idx >= bullets.Count) return;

        bullets[idx].SetActive(active);
        SceneObject.SetActive(bullets.Exists(static bullet => bullet.ActiveSelf));
    }
}
