namespace Lanternwood.Engine;

public interface IWheel { void OnWheel(float turn); }
