namespace Vandrix;

/// <summary>Hears which range the ground shows, to draw something of its own with it.</summary>
public interface IGuiSkillRangeEventHandler
{
    void OnOpen(int id);
    void OnClose(int id);
}
