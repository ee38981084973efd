#pragma once

/// Turns positions of the satellites' system (WGS-84) into those of the provider's maps (GCJ-02).
class LBSMapHelper {
public:
    static bool OutOfChina(double lat, double lon);
    static double TransformLat(double x, double y);
    static double TransformLon(double x, double y);
    static void Transform2Mars(double wgLat, double wgLon, double& mgLat, double& mgLon);
};
