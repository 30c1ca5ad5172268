namespace Zelk.Services;

/// <summary>Keeps large texts.</summary>
public interface IBigDataService : IBaseDataService, IJsonValuesProvider;
