namespace Engine.Ui;

/// <summary>An item whose row has a height of its own; 0 while nobody knows it.</summary>
public interface IItemHeight
{
    float Height { get; set; }
}
